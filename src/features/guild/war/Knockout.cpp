/*
 * Shows the finals one round at a time. A button calls ShowRound on its view, which copies the
 * round's pairs and fills either a list or fixed cells for attacker, defender and winner. Both
 * ways lead to OpenBattles, which identifies a pair by its round and the attacker's guild id. The
 * round must therefore be stored before a row or cell can be clicked.
 */
#include "features/guild/war/Knockout.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "features/guild/GuildFlags.h"
#include "features/guild/RefreshGuild.h"
#include "features/guild/war/WarCells.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"

namespace {
// The values index the arrays in ShowRound, so the order must be the same in both places.
enum Stage { kSixteen, kEight, kFour, kFinal };
}  // namespace

// A guild without an opponent has no battles to open, so both sides must exist.
static bool HasBattles(const recordinfoOne& pair) { return IsGuild(pair.m_AtkInfo) && IsGuild(pair.m_DefInfo); }

// Returns a copy. The attacker is checked first, and the record is also empty if both guilds exist
// but neither is marked as the winner.
static recordInfo Winner(const recordinfoOne& pair) {
    if (pair.m_AtkInfo.m_win == 1) return pair.m_AtkInfo;
    if (pair.m_DefInfo.m_win == 1) return pair.m_DefInfo;
    return {};  // there were no guilds
}

// ---- The rounds
void UI_GuildBattleFinalPanel::Awake() {
    HOTFIX(Awake);
    auto bind = [this](const Ref<Button>& button, const Ref<UI_GuildBattleFinalItem>& view, Stage stage) {
        button->onClick.Subscribe(this, [view, stage] { view->ShowRound(stage); });
    };
    // The buttons run against the order of Stage: button 0 opens stage 3, button 3 opens stage 0.
    bind(m_ItemBtn0, m_ItemObj0, kFinal);
    bind(m_ItemBtn1, m_ItemObj1, kFour);
    bind(m_ItemBtn2, m_ItemObj2, kEight);
    bind(m_ItemBtn3, m_ItemObj3, kSixteen);
    SetCaptions({{m_Title, 1222}, {m_Text1, 1223}, {m_Text2, 1224}, {m_Text3, 1225}, {m_Text4, 1226}});
}

void UI_GuildBattleFinalPanel::OnEnable() {  // starts with the choice of a round
    HOTFIX(OnEnable);
    // A view that was still open when the panel was last left would otherwise appear again.
    for (const auto& view : {m_ItemObj0, m_ItemObj1, m_ItemObj2, m_ItemObj3}) view->SetActive(false);
}

// ---- A round
void UI_GuildBattleFinalItem::Awake() {
    HOTFIX(Awake);
    m_CloseBtn->onClick.Subscribe(this, [this] { SetActive(false); });
}

void UI_GuildBattleFinalItem::ShowRound(int stage) {
    HOTFIX(ShowRound, stage);
    const OutOver& over = Player().mBattlehallBaseInfo.m_outOver;
    // Both arrays run from the round of sixteen to the final: stage 3 takes m_recordTwo and title
    // 1223. For a number outside 0 to 3, at() throws.
    const std::array rounds{&over.m_recordSixteen, &over.m_recordEight, &over.m_recordFour, &over.m_recordTwo};
    constexpr std::array kTitles{1226, 1225, 1224, 1223};
    SetActive(true);
    m_stage = stage;
    m_MyRecordInfoList = *rounds.at(static_cast<std::size_t>(stage));
    m_Title->text = Global::TextOf(kTitles.at(static_cast<std::size_t>(stage)));
    if (stage == kSixteen) ShowRecordSixteen();
    else Showinfo();
}

void UI_GuildBattleFinalItem::Showinfo() {
    HOTFIX(Showinfo);
    // The three lists are parallel, with one cell in each for a pair. The shortest sets the limit,
    // so the index stays valid in all of them.
    for (std::size_t i = 0; i < std::min({m_OneWinItem.size(), m_WinItem.size(), m_LoseItem.size()}); ++i) {
        // Cells without a record get an empty pair, which replaces what an earlier call showed.
        // With 4 cells and 3 records, the cells at index 3 get the empty pair.
        const recordinfoOne pair = i < m_MyRecordInfoList.size() ? m_MyRecordInfoList[i] : recordinfoOne{};
        m_WinItem[i]->ShowUI(pair.m_AtkInfo);
        m_LoseItem[i]->ShowUI(pair.m_DefInfo);
        m_OneWinItem[i]->ShowUI(Winner(pair));
        // The handler keeps its own copy of the attacker's id, because pair ends with this pass of
        // the loop.
        m_OneWinItem[i]->SetVideoState(HasBattles(pair),
                                       {this, [this, attacker = pair.m_AtkInfo.m_guildid] { OpenBattles(attacker); }});
    }
}

void UI_GuildBattleFinalItem::ShowRecordSixteen() {
    HOTFIX(ShowRecordSixteen);
    m_LoopListView->Init(static_cast<int>(m_MyRecordInfoList.size()), {this, &UI_GuildBattleFinalItem::GetPair});
}

Ref<Component> UI_GuildBattleFinalItem::GetPair(LoopList& list, int index) {
    HOTFIX(GetPair, list, index);
    auto row = list.NewRow<UI_GuildBattleRecordSixteenItem>("Item");
    row->OnSelectItem = {this, &UI_GuildBattleFinalItem::OpenBattles};
    row->ShowInfo(m_MyRecordInfoList.at(static_cast<std::size_t>(index)));
    return row;
}

void UI_GuildBattleFinalItem::OpenBattles(std::int64_t attacker) {
    HOTFIX(OpenBattles, attacker);
    // Stored before the form opens, so that the round is already set while the form starts.
    Player().mGuildWarSixteenType = m_stage;
    UIManager::ShowUIForms(UIFormConst::GuildBattleRecordDetailPanel,
                           {RefreshBattleRecordDetail::GuildBattleFinal, m_stage, attacker});
}

// ---- A guild in the last rounds
void UI_GuildBattleFinalItemInfo::Awake() {
    HOTFIX(Awake);
    // The slot is looked up at the click, so SetVideoState can change the pair without another
    // subscription.
    if (m_VideoBtn) m_VideoBtn->onClick.Subscribe(this, [this] { m_openBattles.Call(); });
}

void UI_GuildBattleFinalItemInfo::ShowUI(const recordInfo& side) {
    HOTFIX(ShowUI, side);
    constexpr float kLoserAlpha = 0.4F;
    IsShow(IsGuild(side));
    ShowGuildFlag(*this, m_Icon, side.m_icon);
    mName->text = side.m_name;
    m_Server->text = side.m_sname;
    // Changes only the alpha, so the line keeps its colour. A side that has not won is drawn at
    // 0.4, and so are both sides of a pair without a winner.
    m_LineState->color.a = side.m_win == 1 ? 1 : kLoserAlpha;
}

void UI_GuildBattleFinalItemInfo::IsShow(bool show) {
    HOTFIX(IsShow, show);
    m_Icon->SetActive(show);
    for (const Ref<Text>& text : {mName, m_Server}) text->SetActive(show);
    SetGrey(m_LineState, !show);
}

void UI_GuildBattleFinalItemInfo::SetVideoState(bool show, Slot<> open) {
    HOTFIX(SetVideoState, show, open);
    // An empty slot also drops the handler of an earlier pair, which would otherwise stay attached
    // to this cell.
    m_openBattles = show ? open : Slot<>();
    if (!m_VideoBtn) return;
    m_VideoBtn->interactable = show;
    SetGrey(m_VideoBtn->image, !show);
}

// ---- A pair of the round of sixteen
void UI_GuildBattleRecordSixteenItem::Awake() {
    HOTFIX(Awake);
    // Reads m_attacker at the click, so a row that is filled again opens the battles of its
    // current pair.
    m_VideoBtn->onClick.Subscribe(this, [this] { OnSelectItem.Call(m_attacker); });
}

void UI_GuildBattleRecordSixteenItem::ShowInfo(const recordinfoOne& pair) {
    HOTFIX(ShowInfo, pair);
    m_attacker = pair.m_AtkInfo.m_guildid;
    ShowGuildSide(*this, pair.m_AtkInfo, {m_AtkGuildIcon, m_AtkGuildName, m_AtkServer, m_AtkWin, m_AtkLose});
    ShowGuildSide(*this, pair.m_DefInfo, {m_DefGuildIcon, m_DefGuildName, m_DefServer, m_DefWin, m_DefLose});
    m_VideoBtn->interactable = HasBattles(pair);
    SetGrey(m_VideoBtn->image, !HasBattles(pair));
}
