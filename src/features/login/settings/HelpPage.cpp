/*
 * Fills the help page from the help table and keeps the selected title and its text in step. The
 * settings window's OnClickTag event starts it. A toggle then leads through ClickTogEvent and
 * ShowTab, which collect the tab's rows, select the first and build the list. Titles do not change
 * their own look on a click: they report their ID to the page, which stores it and raises
 * OnGetSelectedHelpID, and each title compares that ID with its own.
 */
#include "features/login/settings/HelpPage.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "data/TableWrapper.h"
#include "features/login/settings/SettingsWindow.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/effects/HelpTagAni.h"

void UI_HelpWin::Awake() {
    HOTFIX(Awake);
    Instance = this;
    m_HelpText->text = Global::GetString(5042);
    // ClickTogEvent recognises the toggles by these names, so they must match the keys of its map.
    mHelpTog->node().name = "HelpToggle";
    mFAQTog->node().name = "FAQToggle";
    for (const Ref<Toggle>& tab : {mHelpTog, mFAQTog})
        tab->onChange.Subscribe(this, [this, tab](bool on) { ClickTogEvent(tab->node(), on); });
    UI_OptionHelpPanel::m_Instance->OnClickTag.Subscribe(this, &UI_HelpWin::InitHelpWin);
}

void UI_HelpWin::InitHelpWin(int idx) {
    HOTFIX(InitHelpWin, idx);
    // The event goes to every page of the window, so numbers of other pages are ignored.
    if (idx == UI_OptionHelpPanel::Help) InitUI();
}

void UI_HelpWin::InitUI() {
    HOTFIX(InitUI);
    mHelpTog->SetOn(true);
    // Called directly because SetOn raises no event if the toggle was already on. Without this the
    // list would not be filled when the page is opened again.
    ClickTogEvent(mHelpTog->node(), true);
}

// ---- The lists
void UI_HelpWin::ClickTogEvent(Ref<Node> go, bool val) {
    HOTFIX(ClickTogEvent, go, val);
    static const std::map<std::string, HelpTypeEnum> tabs = {
        {"HelpToggle", HelpTypeEnum::Help}, {"FAQToggle", HelpTypeEnum::FAQ}, {"PlacardToggle", HelpTypeEnum::None}};
    auto tab = tabs.find(go->name);
    // The toggle that goes off also reports a change. Only the one that goes on may fill the list.
    if (!val || tab == tabs.end()) return;
    m_ScrollRectObj->SetActive(tab->second != HelpTypeEnum::None);
    ShowTab(tab->second);
}

void UI_HelpWin::ShowTab(HelpTypeEnum tab) {
    HOTFIX(ShowTab, tab);
    mHelpTog->node().GetOrAdd<HelpTagAni>()->SetBtnState(tab == HelpTypeEnum::Help);
    mFAQTog->node().GetOrAdd<HelpTagAni>()->SetBtnState(tab == HelpTypeEnum::FAQ);
    GetHelpData(tab);
    if (m_HelpData.empty()) m_Desc->text = "";
    else ClickTitleBtn(m_HelpData.front()->ID);
    SetItemInfos();
}

static bool IsOnTab(HelpTypeEnum tab, const helpData& row) {
    // For example, type 99 is help and type 101 is a question. Type 100 itself appears on neither
    // tab, and HelpTypeEnum::None matches no row.
    constexpr int kLimit = 100;  // lower types belong to the help, higher ones to the questions
    return (tab == HelpTypeEnum::Help && row.Type < kLimit) || (tab == HelpTypeEnum::FAQ && row.Type > kLimit);
}

void UI_HelpWin::GetHelpData(HelpTypeEnum Type) {
    HOTFIX(GetHelpData, Type);
    m_HelpData.clear();
    auto table = TableWrapper<helpData>::Instance;
    // Looks up IDs from 1 to the number of rows, so the table has to be numbered from 1 without
    // gaps. With 30 rows, an entry with ID 31 would not be found.
    for (int id = 1; id <= static_cast<int>(table->GetDictionary().size()); ++id) {
        Ptr<const helpData> row = table->GetData(id);
        if (row && IsOnTab(Type, *row)) m_HelpData.push_back(row);
    }
}

void UI_HelpWin::ClickTitleBtn(int ID) {
    HOTFIX(ClickTitleBtn, ID);
    Ptr<const helpData> row = TableWrapper<helpData>::Instance->GetData(ID);
    // An unknown ID leaves the previous title and text in place.
    if (!row) return;
    m_SelectedHelpID = ID;
    // The titles read SelectedHelpID() while this event runs, so the ID must be stored first.
    OnGetSelectedHelpID.Raise();
    Utility::SetContent(Global::GetString(row->Text2), m_Desc);
}

void UI_HelpWin::SetItemInfos() {
    HOTFIX(SetItemInfos);
    mLoopListView->Init(static_cast<int>(m_HelpData.size()), {this, &UI_HelpWin::OnGetItemByIndex});
}

Ref<Component> UI_HelpWin::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    Ref<UI_HelpWinItem> item = list.NewRow<UI_HelpWinItem>("HelpMenuItem");
    item->OnSelectedItemObj = {this, &UI_HelpWin::ClickTitleBtn};
    item->SetItemData(*m_HelpData.at(static_cast<std::size_t>(index)));
    return item;
}

// ---- A title
void UI_HelpWinItem::Awake() {
    HOTFIX(Awake);
    m_TitleItemBtn->onClick.Subscribe(this, &UI_HelpWinItem::ClickBtn);
    // Needs UI_HelpWin::Instance, which the page sets in its own Awake.
    UI_HelpWin::Instance->OnGetSelectedHelpID.Subscribe(this, &UI_HelpWinItem::SetSelectHelp);
}

void UI_HelpWinItem::SetItemData(const helpData& helpdata) {
    HOTFIX(SetItemData, helpdata);
    m_SelectItemId = helpdata.ID;
    m_Title->text = Global::GetString(helpdata.Text1);
    SetSelectHelp();
}

void UI_HelpWinItem::SetSelectHelp() {
    HOTFIX(SetSelectHelp);
    const bool selected = UI_HelpWin::Instance->SelectedHelpID() == m_SelectItemId;
    m_Bg->SetActive(!selected);
    m_SelectBg->SetActive(selected);
}

void UI_HelpWinItem::ClickBtn() {
    HOTFIX(ClickBtn);
    OnSelectedItemObj.Call(m_SelectItemId);
}
