/*
 * Lists the player's letters by tab, shows the selected one and sends the read, collect and delete
 * requests to the server. A tab switch and a refresh both rebuild m_shownMails from the player's
 * mail list and give its size to the loop list, which asks GetMail for rows by index. The
 * selection is held twice, as an id and as an object: the id finds the letter again after a
 * rebuild, the object supplies its state and content. The handlers never change a letter
 * themselves; a new state arrives through OnRefreshData or with the next rebuild.
 */
#include "features/mail/MailWindow.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/Utility.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "data/tables/ItemTables.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/boxes/MsgBox.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/input/Tabs.h"
#include "ui/tips/DetailsTips.h"

// ---- Opening
void UI_MailPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needFixed = UIFixedType::Show;
    m_ReceivedBtn->onClick.Subscribe(this, &UI_MailPanel::ClickReceived);
    m_OneKeyReceivedBtn->onClick.Subscribe(this, &UI_MailPanel::ClickAllReceived);
    m_OneKeyDelBtn->onClick.Subscribe(this, &UI_MailPanel::ClickAllDeleted);
    m_Close->onClick.Subscribe(this, &UI_MailPanel::CloseUIForm);
    // The cells are reused for each letter, so their tip handler is set once here and ShowAwards
    // only changes what they display.
    for (const Ref<UI_ItemCell>& cell : m_AwardItemsArray) cell->OnSelectedItem = {this, [](int item) { ShowItemTip(item); }};
    // ShowTab uses the number it receives as a mail type, so the value passed for a toggle has to
    // be MailInfo::FromSystem or MailInfo::FromPlayer.
    BindTabs(std::array{m_SysMailTog, m_PlayerMailTog}, {this, &UI_MailPanel::ShowTab});
    SetCaptions({{m_AwardDesc, 5017}, {m_OneKeyReceivedText, 5019}, {m_OneKeyDelText, 1023}, {m_NoItemTipDesc, 5060}});
}

void UI_MailPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    m_SysMailTog->SetOn(true);
    ShowTab(MailInfo::FromSystem);  // the toggle does not call this if it was already on
}

void UI_MailPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    Refresh();
}

void UI_MailPanel::OnDisplay() {  // hidden windows receive no refreshes
    HOTFIX(OnDisplay);
    Refresh();
}

void UI_MailPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    // A refresh without arguments is ignored. Unless the first argument is MailUI, the second one
    // has to hold a letter; if that is absent or null, nothing changes.
    if (data.empty()) return;
    if (data.Get<RefreshMail>(0) == RefreshMail::MailUI) Refresh();
    else if (auto mail = data.Get<Shared<MailInfo>>(1).value_or(nullptr)) ReplaceMail(mail);
}

void UI_MailPanel::Refresh() {  // keeps the selected letter if it still exists
    HOTFIX(Refresh);
    // The letters are collected before the selection is looked up, because the stored id may
    // belong to a letter that is gone or has a new object by now.
    CollectMails();
    ShowList();
    // With id 7 selected and the letters 5, 7 and 9 shown, letter 7 is selected again with its
    // current data. If 7 is gone, SelectFirst takes the front letter, or leaves nothing selected
    // when the tab is empty.
    auto selected = std::ranges::find(m_shownMails, m_SelectedMailGuid, [](const auto& mail) { return mail->mailId; });
    if (selected == m_shownMails.end()) SelectFirst();
    else SelectMail(*selected);
}

// ---- The tabs and their lists
static int TypeTextId(int type) { return type == MailInfo::FromSystem ? 5020 : 1020; }  // "City post" or "From players"

void UI_MailPanel::ShowTab(int type) {
    HOTFIX(ShowTab, type);
    // The type is stored first, because CollectMails, ShownList and GetMail all read it to choose
    // the letters, the list and the kind of row.
    mIsCurrentMailType = type;
    m_SysObj->SetActive(type == MailInfo::FromSystem);
    m_PlayerObj->SetActive(type == MailInfo::FromPlayer);
    m_MailTitle->text = Show(TypeTextId(type));
    CollectMails();
    ShowList();
    SelectFirst();
}

void UI_MailPanel::CollectMails() {
    HOTFIX(CollectMails);
    m_shownMails.clear();
    for (const Shared<MailInfo>& mail : Player().m_MailList)
        if (mail->mailType == mIsCurrentMailType) m_shownMails.push_back(mail);
    // Tuples compare from left to right: the lower state value first, then the later time, as it
    // is negated, then the lower id to settle ties. Of two letters in the same state with the
    // times 100 and 200, the keys -100 and -200 put the one from 200 first.
    auto unreadAndNewestFirst = [](const auto& mail) { return std::tuple(mail->state, -mail->time, mail->mailId); };
    // The state is not part of this key, so a letter from a player does not move at the next
    // rebuild after it has been read.
    auto byArrival = [](const auto& mail) { return mail->mailId; };
    if (mIsCurrentMailType == MailInfo::FromSystem) std::ranges::sort(m_shownMails, {}, unreadAndNewestFirst);
    else std::ranges::sort(m_shownMails, {}, byArrival);
}

Ref<LoopList> UI_MailPanel::ShownList() const {
    HOTFIX(ShownList);
    return mIsCurrentMailType == MailInfo::FromSystem ? mLoopListViewSys : mLoopListViewPlayer;
}

void UI_MailPanel::ShowList() {
    HOTFIX(ShowList);
    // Exactly one of these two objects is active, depending on whether the tab has letters.
    m_NoItemTipObj->SetActive(m_shownMails.empty());
    m_HasItemRootObj->SetActive(!m_shownMails.empty());
    ShownList()->Init(static_cast<int>(m_shownMails.size()), {this, &UI_MailPanel::GetMail});
}

Ref<Component> UI_MailPanel::GetMail(LoopList& list, int index) {
    HOTFIX(GetMail, list, index);
    // An index past the end yields an empty reference and so never reaches at(), which would
    // throw.
    if (index >= static_cast<int>(m_shownMails.size())) return {};
    auto row = list.NewRow<UI_MailItem>(mIsCurrentMailType == MailInfo::FromSystem ? "MailItem" : "PlayerMailItem");
    row->OnSelectedItem = {this, &UI_MailPanel::SelectMail};
    const Shared<MailInfo>& mail = m_shownMails.at(static_cast<std::size_t>(index));
    // The highlight goes by id and not by object, so it survives ReplaceMail.
    row->SetItemUI(mail, mail->mailId == m_SelectedMailGuid);
    return row;
}

void UI_MailPanel::ReplaceMail(Shared<MailInfo> mail) {  // the letter keeps its place in the list
    HOTFIX(ReplaceMail, mail);
    // The vector is not sorted again here, so a system letter whose state has changed moves only
    // when CollectMails next runs. A letter of the other tab matches no entry.
    for (Shared<MailInfo>& shown : m_shownMails)
        if (shown->mailId == mail->mailId) shown = mail;
    ShownList()->Refresh();
    // For the selected letter the id stays as it is; only the object and the displayed content are
    // renewed, and the text keeps its scroll position.
    if (mail->mailId != m_SelectedMailGuid) return;
    m_CurSelectedMail = mail;
    ShowContent(*mail);
}

// ---- The selected letter
void UI_MailPanel::SelectFirst() {
    HOTFIX(SelectFirst);
    // Clearing the id first makes SelectMail see a changed selection even if the front letter was
    // selected before, so its text starts at the top. In an empty tab both stay cleared, and
    // ClickReceived then does nothing.
    m_CurSelectedMail = nullptr;
    m_SelectedMailGuid = 0;
    ShownList()->MoveTo(0);
    if (!m_shownMails.empty()) SelectMail(m_shownMails.front());
}

void UI_MailPanel::SelectMail(Shared<MailInfo> mail) {
    HOTFIX(SelectMail, mail);
    // This has to be compared before the id is overwritten below. Selecting the same letter again,
    // as Refresh does, keeps the scroll position.
    const bool selectionChanged = mail->mailId != m_SelectedMailGuid;
    m_CurSelectedMail = mail;
    m_SelectedMailGuid = mail->mailId;
    // The routine reads the selection from the members, so both are set before it starts.
    if (mail->state == MailInfo::Unread) StartRoutine(MarkSelectedAsRead());
    ShownList()->Refresh();
    ShowContent(*mail);
    if (selectionChanged) m_ScrollRectContent->node().Above<ScrollView>()->SetPosition({0, 1});  // back to the top
}

// Tells the server that the player has read the selected letter. Only then can its items be collected. A request is dropped while
// another one is pending, so the routine waits for the response to that one.
Routine UI_MailPanel::MarkSelectedAsRead() {
    HOTFIX_ROUTINE(MarkSelectedAsRead);
    co_await WaitForNetNotBusy();
    // The selection can change during the wait, so the letter that is selected now is checked and
    // its id is sent. If the player goes from letter 7 to letter 9 in the meantime, this sends
    // nothing for 7.
    if (m_CurSelectedMail && m_CurSelectedMail->state == MailInfo::Unread)
        NetGameManager::sendmsg(GAME_MSG_ID::MAILREAD, {{"mailId", m_SelectedMailGuid}});
}

// Letters from players are shown as plain text. Letters from the system may contain colour tags and a placeholder for a hero.
static std::string Body(const MailInfo& mail) {
    constexpr std::string_view kHeroPlaceholder = "[heroid]";
    if (mail.mailType != MailInfo::FromSystem) return Text::PlainLines(mail.mailContex);
    auto hero = TableWrapper<HeroData>::Instance->GetData(mail.param);
    std::string text = mail.mailContex;
    // Without a hero for mail.param the text is returned as it is, including a placeholder if it
    // has one.
    if (!hero) return text;
    const std::string name = Format("<color=#FD0000>{0}</color>", Global::TextOf(hero->Name));
    // The search goes on behind the inserted name, so the loop ends even if a name contained the
    // placeholder. With a match at 5 and a replacement of 30 characters, it continues at 35.
    for (auto at = text.find(kHeroPlaceholder); at != std::string::npos; at = text.find(kHeroPlaceholder, at + name.size()))
        text.replace(at, kHeroPlaceholder.size(), name);
    return text;
}

void UI_MailPanel::ShowContent(const MailInfo& mail) {
    HOTFIX(ShowContent, mail);
    constexpr float kOtherContentHeight = 460;  // of the title above the text, and the sender and the items below it
    const bool system = mail.mailType == MailInfo::FromSystem;
    const bool received = mail.state == MailInfo::Received;
    m_ReceivedIcon->SetActive(received);
    // The caption depends on the same state as the request in ClickReceived, so the two have to
    // change together.
    m_ReceiveBtnDesc->text = Show(received ? 1021 : 1022);
    m_MailContentTitle->text = system ? mail.mailTitle : Text::Plain(mail.mailTitle);
    m_MailContentEndDesc->text = system ? mail.mailFrom : Text::Plain(mail.mailFrom);
    Utility::SetContent(Body(mail), m_MailContentDesc);
    // The height can be read only after the text has been set. A text 300 high gives a content
    // height of 300 + 460 = 760.
    m_ScrollRectContent->SetHeight(m_MailContentDesc->layout().Height() + kOtherContentHeight);
    m_AwardDesc->SetActive(!mail.itemId.empty());
    ShowAwards(mail);
}

void UI_MailPanel::ShowAwards(const MailInfo& mail) {
    HOTFIX(ShowAwards, mail);
    // The loop runs over the cells and not over the items, so cells left from a longer letter are
    // hidden. Items beyond the last cell are not shown.
    for (std::size_t i = 0; i < m_AwardItemsArray.size(); ++i) {
        // The ids and the amounts are parallel lists, and an item needs both: three ids with two
        // amounts fill the cells 0 and 1. An id without an entry in the item table hides its cell
        // too.
        const bool exists = i < mail.itemId.size() && i < mail.itemNum.size();
        auto item = exists ? TableWrapper<ItemData>::Instance->GetData(mail.itemId[i]) : nullptr;
        m_AwardItemsArray[i]->SetActive(item != nullptr);
        if (item) m_AwardItemsArray[i]->SetTurnItemUI(item, mail.itemNum[i], true, mail.state == MailInfo::Received);
    }
}

// ---- The buttons
void UI_MailPanel::ClickReceived() {  // collects the letter's items, or deletes the letter if there are none left
    HOTFIX(ClickReceived);
    // While the letter still counts as unread, a click does nothing.
    if (!m_CurSelectedMail || m_CurSelectedMail->state == MailInfo::Unread) return;
    const auto request = m_CurSelectedMail->state == MailInfo::Received ? GAME_MSG_ID::MAILDEL : GAME_MSG_ID::MAILRECEIVE;
    NetGameManager::sendmsg(request, {{"mailId", m_SelectedMailGuid}});
}

void UI_MailPanel::ClickAllReceived() {
    HOTFIX(ClickAllReceived);
    // No ids are sent, only the type of the current tab.
    NetGameManager::sendmsg(GAME_MSG_ID::MAILALLREC, {{"mailType", mIsCurrentMailType}});
}

void UI_MailPanel::ClickAllDeleted() {
    HOTFIX(ClickAllDeleted);
    // The type is copied when the question is asked, so the answer applies to that tab even if
    // mIsCurrentMailType changes while the box is open.
    Ask(Global::GetString(1150),
        {this, [type = mIsCurrentMailType] { NetGameManager::sendmsg(GAME_MSG_ID::MAILALLDEL, {{"mailType", type}}); }});
}

// ---- A letter in the list
void UI_MailItem::Awake() {
    HOTFIX(Awake);
    m_SelectedBtn->onClick.Subscribe(this, &UI_MailItem::ClickSelected);
}

void UI_MailItem::ClickSelected() {
    HOTFIX(ClickSelected);
    OnSelectedItem.Call(m_itemInfo);
}

void UI_MailItem::SetItemUI(Shared<MailInfo> mail, bool selected) {
    HOTFIX(SetItemUI, mail, selected);
    // ClickSelected passes this letter on, so it has to be replaced whenever the row shows another
    // one.
    m_itemInfo = mail;
    SetCaptions({{m_MailTileInfo, TypeTextId(mail->mailType)}});
    m_MailTimeInfo->text = mail->createTime;
    // Only a letter in the state Received is greyed. One that has been read but not collected has
    // the read icon in normal colours.
    for (const Ref<Image>& image : {m_MailBk, m_MailRead}) SetGrey(image, mail->state == MailInfo::Received);
    m_MailUnRead->SetActive(mail->state == MailInfo::Unread);
    m_MailRead->SetActive(mail->state != MailInfo::Unread);
    m_LightEffect->SetActive(selected);
}
