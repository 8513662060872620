/*
 * Shows one shared window in several forms: a message with an optional item or hero, a question
 * with two answers, or a row of items. The free functions pack their content into a list of
 * arguments whose first entry is the form; OnInitedData unpacks it and calls the matching method.
 * That method fills the texts and pictures and ends with ShowButton, which derives the visible
 * buttons from the stored callbacks. Each answer goes through CloseAndCall, so the window is
 * closed before the callback runs.
 */
#include "ui/boxes/MsgBox.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_CrystalItemCell.h"
#include "ui/cells/UI_HeroHeadGridItem.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/tips/DetailsTips.h"
#include "ui/tips/Role1LevelInfoTip.h"

static void NoOp() {}

// MsgBox shows a button only if it has a callback.
static Slot<> OrNoOp(const Slot<>& answer) { return answer ? answer : Slot<>(&NoOp); }

void Ask(int text, Slot<> yes, Slot<> no) {
    // The order of the arguments is fixed by OnInitedData, which reads the text at 1 and the
    // callbacks at 2 and 3. The other Ask differs only in passing a finished string instead of a
    // text id.
    UIManager::ShowUIForms(UIFormConst::MsgBox, {MsgBox::Question, text, OrNoOp(yes), OrNoOp(no)});
}

void Ask(std::string text, Slot<> yes, Slot<> no) {
    UIManager::ShowUIForms(UIFormConst::MsgBox, {MsgBox::QuestionText, text, OrNoOp(yes), OrNoOp(no)});
}

static void ShowNew(int id, int amount, bool isItem) {
    if (id < 1) return;  // the response to an action without a reward
    // The two zeros stand for no text and no title. The hero at 7 and the mask flag at 8 are
    // omitted, so ShowRole creates a hero from the id and only the button closes the box.
    UIManager::ShowUIForms(UIFormConst::MsgBox, {MsgBox::Message, 0, Slot<>(&NoOp), 0, id, amount, isItem});
}

void ShowNewItem(int id, int amount) { ShowNew(id, amount, true); }
void ShowNewHero(int tabId, int amount) { ShowNew(tabId, amount, false); }

void MsgBox::OnAwake() {
    HOTFIX(OnAwake);
    if (!Instance) Instance = this;
    UIType.UIFormType = UIFormType::PopUp;
    UIType.UIFormLucencyType = UIFormLucenyType::Lucency;
    m_needFixed = UIFixedType::Keep;
    for (const Ref<UI_ItemCellWithCamp>& cell : mItemCellList) cell->OnSelectedItem = {this, &MsgBox::clickItem};
    m_OkBtn->onClick.Subscribe(this, &MsgBox::OkBtnClick);
    m_CancelBtn->onClick.Subscribe(this, &MsgBox::CancelBtnClick);
    m_OneOkBtn->onClick.Subscribe(this, &MsgBox::OneOkBtnClick);
    // A tap on the mask counts as the single OK button. ShowButton activates it only for messages
    // that allow this.
    m_MaskBtn->onClick.Subscribe(this, &MsgBox::OneOkBtnClick);
    m_CloseBtn->onClick.Subscribe(this, &MsgBox::CloseMsgBox);
}

void MsgBox::Start() {
    HOTFIX(Start);
    m_ok->text = m_okone->text = Show(5073);
    m_cancel->text = Show(5072);
}

void MsgBox::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // The window is reused, and each form sets only its own callbacks. A leftover m_Onepressok
    // would make ShowButton give a question a single button.
    m_Onepressok = m_pressOK = m_pressCancel = {};
    // These readers replace a missing argument with 0, no callback or an empty list, so callers
    // can leave out trailing arguments.
    auto number = [&](std::size_t i) { return static_cast<int>(data.GetInteger(i).value_or(0)); };
    auto callback = [&](std::size_t i) { return data.Get<Slot<>>(i).value_or(Slot<>()); };
    auto list = [&](std::size_t i) { return data.Get<std::vector<int>>(i).value_or(std::vector<int>()); };
    switch (data.GetInteger(0).value_or(-1)) {
        case Message:
            return ShowMsgBox1(number(1), callback(2), number(3), number(4), data.GetInteger(5).value_or(0),
                               data.Get<bool>(6).value_or(true), data.Get<Shared<S_Role>>(7).value_or(nullptr),
                               data.Get<bool>(8).value_or(false));
        case Question: return ShowMsgBox2(number(1), callback(2), callback(3));
        case TwoItems: return ShowTwoItemMsgBox(callback(1), number(2), list(3), list(4));
        case QuestionText: return ShowMsgBox2String(data.Get<std::string>(1).value_or(""), callback(2), callback(3));
    }
}

// Updates the hero in the box, which a later message may have changed.
void MsgBox::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    // Index 7 is where a message carries its hero. One that ShowRole created itself is not among
    // the arguments and is not redrawn here.
    if (auto hero = Params.Get<Shared<S_Role>>(7).value_or(nullptr)) mRoleHead->SetItemUI(hero);
}

// ---- Content
void MsgBox::ShowMsgBox1(int err, Slot<> pressOK, int TitleID, int tabId, std::int64_t ItemNum, bool isItem, Shared<S_Role> role,
                         bool showMaskBtn) {
    HOTFIX(ShowMsgBox1, err, pressOK, TitleID, tabId, ItemNum, isItem, role, showMaskBtn);
    m_Onepressok = pressOK;
    // A positive amount suppresses the text, so a reward shows its picture and "X" with the amount
    // instead.
    ShowTexts(ItemNum > 0 ? "" : Global::TextOf(err), TitleID >= 1 ? Global::TextOf(TitleID) : "");
    // An item and a hero share the same id parameter, and isItem decides which is shown. An id
    // below 1 hides both.
    m_ItemObj->SetActive(isItem && tabId > 0);
    m_RoleObj->SetActive(!isItem && tabId > 0);
    if (tabId > 0 && isItem) ShowItem(tabId);
    if (tabId > 0 && !isItem) ShowRole(tabId, role);
    m_ItemNum->SetActive(ItemNum > 0);
    m_ItemNum->text = "X" + Global::SetCurrencyShow(ItemNum);
    ShowButton(showMaskBtn);
}

void MsgBox::ShowMsgBox2(int err, Slot<> pressOK, Slot<> pressCancel) {
    HOTFIX(ShowMsgBox2, err, pressOK, pressCancel);
    ShowMsgBox2String(Global::TextOf(err), pressOK, pressCancel);
}

void MsgBox::ShowMsgBox2String(std::string err, Slot<> pressOK, Slot<> pressCancel) {
    HOTFIX(ShowMsgBox2String, err, pressOK, pressCancel);
    m_pressOK = pressOK;
    m_pressCancel = pressCancel;
    ShowTexts(err, "");
    m_ItemObj->SetActive(false);
    m_RoleObj->SetActive(false);
    m_ItemNum->SetActive(false);
    ShowButton(false);
}

void MsgBox::ShowTwoItemMsgBox(Slot<> pressOK, int TitleID, std::vector<int> ItemIdList, std::vector<int> ItemNumList) {
    HOTFIX(ShowTwoItemMsgBox, pressOK, TitleID, ItemIdList, ItemNumList);
    m_Onepressok = pressOK;
    ShowTexts("", TitleID >= 1 ? Global::TextOf(TitleID) : "");
    m_ItemObj->SetActive(true);
    m_RoleObj->SetActive(false);
    m_ItemNum->SetActive(false);
    mCrystalItem->SetActive(false);
    // Runs over the cells and not over the ids, so surplus ids are ignored and surplus cells are
    // hidden. With two cells and one id, the second cell disappears, as does a cell whose id has
    // no table row.
    for (std::size_t i = 0; i < mItemCellList.size(); ++i) {
        auto row = i < ItemIdList.size() ? TableWrapper<ItemData>::Instance->GetData(ItemIdList[i]) : nullptr;
        mItemCellList[i]->SetActive(bool(row));
        if (row) mItemCellList[i]->SetItemUI(row, i < ItemNumList.size() ? ItemNumList[i] : 0, true);
    }
    // Must come after ShowTexts, which hides this object and centres the other one for the forms
    // with a single item.
    m_ItemObj1->SetActive(true);
    // Mirrors the position of the second item: if that is at x = 120, the first one moves to -120.
    m_ItemObj->SetLocalX(-m_ItemObj1->LocalPos().x);  // side by side
    ShowButton(false);
}

void MsgBox::ShowTexts(const std::string& text, const std::string& title) {
    HOTFIX(ShowTexts, text, title);
    m_Des->text = text;
    m_Des->SetActive(!text.empty());
    m_Title->text = title;
    m_Title->SetActive(!title.empty());
    m_ItemObj1->SetActive(false);
    m_ItemObj->SetLocalX(0);
}

void MsgBox::ShowItem(int id) {
    HOTFIX(ShowItem, id);
    auto row = TableWrapper<ItemData>::Instance->GetData(id);
    // The id is looked up among the items first and among the gem stones only if that fails. If
    // neither table has it, both cells stay hidden.
    auto crystal = row ? nullptr : TableWrapper<GemStoneData>::Instance->GetData(id);
    mItemCellList[0]->SetActive(bool(row));
    mCrystalItem->SetActive(bool(crystal));
    // The cell gets 0 as its number, because ShowMsgBox1 shows the amount in m_ItemNum.
    if (row) mItemCellList[0]->SetItemUI(row, 0, false);
    if (crystal) mCrystalItem->SetCrystal(crystal, 0, false);
}

void MsgBox::ShowRole(int tabId, Shared<S_Role> role) {
    HOTFIX(ShowRole, tabId, role);
    // Removes the handler of an earlier message, which would otherwise open the details of that
    // hero.
    mRoleHead->OnSelectedItem.Clear();
    if (!role) {
        role = Player().CreateRole(tabId, 1, 0, false);
        // Only a hero created here opens the info on a tap. The id is captured by value, since the
        // handler runs long after this call has returned.
        mRoleHead->OnSelectedItem = {this, [tabId] { Role1LevelInfoTip::SetTip(tabId, 0, false, {}); }};
    }
    mRoleHead->SetActive(bool(role));
    if (role) mRoleHead->SetItemUI(role);
}

void MsgBox::ShowButton(bool maskToo) {
    HOTFIX(ShowButton, maskToo);
    bool single = bool(m_Onepressok);
    // A question needs both callbacks: with just one of them no button appears at all. This is why
    // Ask replaces an empty answer with NoOp.
    bool two = !single && m_pressOK && m_pressCancel;
    m_ButtonObj->SetActive(single || two);
    m_OneOkBtn->SetActive(single);
    m_OkBtn->SetActive(two);
    m_CancelBtn->SetActive(two);
    m_MaskBtn->SetActive(single && maskToo);
}

// ---- The player's actions
void MsgBox::CloseMsgBox() {
    HOTFIX(CloseMsgBox);
    m_Onepressok = m_pressOK = m_pressCancel = {};
    CloseUIForm();
}

// The callback is taken by value, because CloseMsgBox empties the member it comes from; a
// reference would be empty by the time of the call.
void MsgBox::CloseAndCall(Slot<> callback) {
    HOTFIX(CloseAndCall, callback);
    EventSystem::IgnoreSecondTap();  // a second tap would answer the next question unread
    // Must come before the call: a callback may open this window again, and closing afterwards
    // would clear the new callbacks and close the new message.
    CloseMsgBox();
    callback.Call();
}

void MsgBox::OkBtnClick() {
    HOTFIX(OkBtnClick);
    CloseAndCall(m_pressOK);
}

void MsgBox::CancelBtnClick() {
    HOTFIX(CancelBtnClick);
    CloseAndCall(m_pressCancel);
}

void MsgBox::OneOkBtnClick() {
    HOTFIX(OneOkBtnClick);
    CloseAndCall(m_Onepressok);
}

void MsgBox::clickItem(int tabid) {
    HOTFIX(clickItem, tabid);
    ShowItemTip(tabid);
}
