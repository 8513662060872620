#include "features/arena/ArenaResult.h"

#include "battle/BattleController.h"
#include "battle/result/UI_BattleResultPanel.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "ui/Captions.h"
#include "ui/cells/PlayerRow.h"
#include "ui/cells/UI_ItemCell.h"

// ---- The players
void UI_ArenaHeroHead::Awake() {
    HOTFIX(Awake);
    SetCaptions({{m_scorel, 5439}, {m_scorer, 5439}});
}

void UI_ArenaHeroHead::ShowFight(const FightResult& last) {
    HOTFIX(ShowFight, last);
    SetHeadInfo(BattleController::FightType == FightType::ARENA_REPLAY ? last.ArenaReplayInfo : last.ArenaFightinfo);
}

void UI_ArenaHeroHead::SetHeadInfo(const ArenaFightInfo& info) {
    HOTFIX(SetHeadInfo, info);
    SetHeads(info);
    m_atkIntegral->text = std::to_string(info.atkIntegral);
    m_defIntegral->text = std::to_string(info.defIntegral);
    m_atkAdd->text = "(" + FormatPointChange(info.atkAdd) + ")";
    m_defAdd->text = "(" + FormatPointChange(info.defAdd) + ")";
}

// ---- The cards
namespace {
struct CardRewards {
    std::vector<ArenaRewardItem>* rewards = nullptr;
    int granted = 0;
};
}  // namespace

static CardRewards LastCardRewards() {
    PlayerData& player = Player();
    FightResult& last = player.m_FightResult;
    switch (BattleController::FightType) {
        case FightType::ARENA: return {&last.ArenaFightinfo.ArenaItemList, last.ArenaFightinfo.ArenaRewardIndex};
        case FightType::FRIENDBOSS: return {&last.FriendBossFightinfo.ItemList, last.FriendBossFightinfo.RewardIndex};
        case FightType::Expedition: return {&player.mExpeditionInfo.ItemList, player.mExpeditionInfo.RewardIndex};
        case FightType::ChampionFight: return {&player.mChampionArenaResult.mItemList, player.mChampionArenaResult.mRewardIndex};
        case FightType::WorldBossFight:
            return {&player.mWorldBossBaseInfo.m_ItemList, player.mWorldBossBaseInfo.m_WorldBossRewardIndex};
        default: return {};
    }
}

void UI_ArenaAward::Awake() {
    HOTFIX(Awake);
    int card = 0;
    for (const Ref<Button>& pick : {m_SelectitemBtn0, m_SelectitemBtn1, m_SelectitemBtn2}) {
        pick->onClick.Subscribe(this, [this, card] { SelectItemOnClick(card); });
        ++card;
    }
    m_cellScale = m_ArenaAwardItem[0]->node().LocalScale();
}

bool UI_ArenaAward::Init() {
    HOTFIX(Init);
    m_sq.Kill();
    for (std::size_t card = 0; card < bg.size(); ++card) {
        bg[card]->SetActive(true);
        bg[card]->alpha = 0;
        m_sq1[card].Kill();
        m_sq1[card] = Tween::Fade(bg[card], 1, 1).Ease(Ease::InOutQuad).Loops(-1, Loop::BackAndForth);
        m_SelectItemObj[card]->alpha = 1;
        m_ArenaAwardItem[card]->node().GetOrAdd<GroupAlpha>()->alpha = 0;
    }
    EnableCards(true);
    const CardRewards last = LastCardRewards();
    return last.rewards && !last.rewards->empty();
}

void UI_ArenaAward::EnableCards(bool enabled) {
    HOTFIX(EnableCards, enabled);
    for (const Ref<Button>& pick : {m_SelectitemBtn0, m_SelectitemBtn1, m_SelectitemBtn2}) pick->interactable = enabled;
}

void UI_ArenaAward::Setbg() {
    HOTFIX(Setbg);
    for (const auto& glow : bg) glow->SetActive(false);
}

void UI_ArenaAward::SelectItemOnClick(int index) {
    HOTFIX(SelectItemOnClick, index);
    if (UI_BattleResultPanel::Active) UI_BattleResultPanel::Active->m_CloseAwardObj->interactable = true;
    EnableCards(false);
    const CardRewards last = LastCardRewards();
    if (last.rewards && last.granted >= 0 && last.granted < static_cast<int>(last.rewards->size()))
        ShowAwardItem(index, *last.rewards, last.granted);
}

bool UI_ArenaAward::ShowReward(int card, const ArenaRewardItem& reward) {
    HOTFIX(ShowReward, card, reward);
    auto item = TableWrapper<ItemData>::Instance->GetData(reward.ItemId);
    if (item) m_ArenaAwardItem.at(static_cast<std::size_t>(card))->SetItemUI(item, reward.ItemNum, true);
    return item != nullptr;
}

void UI_ArenaAward::ShowAwardItem(int index, std::vector<ArenaRewardItem>& rewards, int granted) {
    HOTFIX(ShowAwardItem, index, rewards, granted);
    const ArenaRewardItem won = rewards.at(static_cast<std::size_t>(granted));
    if (!ShowReward(index, won)) return;
    rewards.erase(rewards.begin() + granted);  // the rest is shown on the other cards

    // The back of the picked card fades, then the reward grows to its full size.
    const auto picked = static_cast<std::size_t>(index);
    Node& cell = m_ArenaAwardItem[picked]->node();
    cell.SetLocalScale(Vec3(0));
    cell.Get<GroupAlpha>()->alpha = 1;
    Sequence turn(Ref<Object>(this));
    turn.Then(Tween::Fade(m_SelectItemObj[picked], 0, 0.5))
        .Then(Tween::Scale(Ref<Node>(cell), m_cellScale, 0.5).Ease(Ease::OutBack))
        .Wait(0.5);

    // Then the other cards show the rewards that were not won.
    constexpr double kOthersTurnAt = 1;  // in seconds, when the picked card has been turned over
    constexpr float kDim = 0.4F;  // opacity of these rewards
    auto next = rewards.begin();
    for (std::size_t card = 0; card < m_SelectItemObj.size(); ++card) {
        if (card == picked) continue;
        while (next != rewards.end() && !ShowReward(static_cast<int>(card), *next)) ++next;
        if (next == rewards.end()) break;
        ++next;
        turn.At(kOthersTurnAt, Tween::Fade(m_SelectItemObj[card], 0, 0.5))
            .At(kOthersTurnAt, Tween::Fade(m_ArenaAwardItem[card]->node().Get<GroupAlpha>(), kDim, 1));
    }
    turn.OnEnd([this] { Setbg(); });
    m_sq = turn;
}
