/*
 * Fills a popup with two lists: the tabs, and the BeStrongerData rows whose Type equals the
 * selected tab's number. Opening the window and clicking a tab both go through ClickInBtn, which
 * stores the selection and sets up both lists again. The lists get their rows from
 * OnGetItemByIndex and OnRGetItemByIndex. A click on a piece of advice leads through a level check
 * to JumpToSystemUI, which closes this window and opens another.
 */
#include "features/tasks/StrongerWindow.h"

#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/TaskTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/tips/TopTips.h"

static const auto& Advice() { return *TableWrapper<BeStrongerData>::Instance; }

// ---- Opening
void UI_StrongerPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    mCloseBtn->onClick.Subscribe(this, &UI_StrongerPanel::CloseUIForm);
}

void UI_StrongerPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    // The highest Type gives the number of tabs, so Types 1, 2 and 4 make four tabs, the third
    // without advice. This must be known before ClickInBtn builds the tabs.
    typeCount = 0;
    for (const BeStrongerData& row : Advice().GetDictionary()) typeCount = std::max(typeCount, row.Type);
    ClickInBtn(1);
}

// ---- The tabs
void UI_StrongerPanel::SetButtonItem() {
    HOTFIX(SetButtonItem);
    mLoopListView->Init(typeCount, {this, &UI_StrongerPanel::OnGetItemByIndex});
}

Ref<Component> UI_StrongerPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto tab = list.NewRow<UI_StrongerBtnItem>("ItemBtn");
    tab->OnClickBtn = {this, &UI_StrongerPanel::ClickInBtn};
    // List indexes start at 0 but tabs at 1, so index 0 becomes tab 1.
    tab->SetUI(index + 1, mSelectedTabId);
    return tab;
}

void UI_StrongerPanel::ClickInBtn(int tab) {
    HOTFIX(ClickInBtn, tab);
    mSelectedTabId = tab;
    // Must follow the change of mSelectedTabId, which OnGetItemByIndex passes on to highlight the
    // tab.
    SetButtonItem();
    showStrongDataIds.clear();
    for (const BeStrongerData& row : Advice().GetDictionary())
        if (row.Type == tab) showStrongDataIds.push_back(row.ID);
    mRightLoopListView->Init(static_cast<int>(showStrongDataIds.size()), {this, &UI_StrongerPanel::OnRGetItemByIndex});
    mRightLoopListView->MoveTo(0);
}

void UI_StrongerBtnItem::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, &UI_StrongerBtnItem::ClickBtn);
}

void UI_StrongerBtnItem::SetUI(int tab, int selected) {
    HOTFIX(SetUI, tab, selected);
    // No tab has the number 0, so a new button loads its icon on the first call. Later calls with
    // the same tab just update the highlight.
    const bool changed = mActivityGuid != tab;
    mActivityGuid = tab;
    if (changed) SetStrongerImageSprite(mBtnIcon, std::to_string(tab), {this, [this] { mBtnIcon->NativeSize(); }}, false);
    mSelectedIcon->SetEnabled(tab == selected);
}

void UI_StrongerBtnItem::ClickBtn() {
    HOTFIX(ClickBtn);
    // The highlight doubles as the state: a click on the selected tab does nothing, so its list
    // keeps its scroll position.
    if (!mSelectedIcon->Enabled()) OnClickBtn.Call(mActivityGuid);
}

// ---- The advice
Ref<Component> UI_StrongerPanel::OnRGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnRGetItemByIndex, list, index);
    if (index >= static_cast<int>(showStrongDataIds.size())) return {};
    auto advice = Advice().GetData(showStrongDataIds.at(static_cast<std::size_t>(index)));
    if (!advice) return {};
    auto row = list.NewRow<UIBaseItem>("showItem");
    Ref<Node> button = row->node().Child("ItemBtn");
    row->node().Child("Desc")->Get<Text>()->text = Show(advice->EntryText);
    button->SetActive(advice->IsJump == 1);
    button->Child("bg")->SetActive(Player().m_level < advice->LevelLlimit);
    // Without this, a row used before for other advice would also run its earlier handler.
    button->Get<Button>()->onClick.Clear();
    button->Get<Button>()->onClick.Subscribe(this, [this, advice] { ClickAdvice(*advice); });
    return row;
}

void UI_StrongerPanel::ClickAdvice(const BeStrongerData& advice) {
    HOTFIX(ClickAdvice, advice);
    // With a limit of 30, a player at level 29 gets the tip and this window stays open. At level
    // 30 the jump goes ahead.
    if (Player().m_level < advice.LevelLlimit) return TopTips::ShowTopTipsWithParam(5211, {advice.LevelLlimit});
    JumpToSystemUI(advice.JumpId);
}

void UI_StrongerPanel::JumpToSystemUI(int window) {
    HOTFIX(JumpToSystemUI, window);
    using enum UIFormConst;
    // Relies on the guild windows having consecutive numbers from GuildTask to GuildMap. A window
    // added between them also requires a guild.
    const bool guild = window >= static_cast<int>(GuildTask) && window <= static_cast<int>(GuildMap);
    CloseUIForm();
    if (guild && Player().mPlayerGuildInfo.mGuildGid < 1) return UIManager::ShowUIForms(GuildNonePanel);
    UIManager::ShowUIForms(window, {0});
}
