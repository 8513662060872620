/*
 * Plays a shower of coins on each path of an effect control. Every coin flies from its start to
 * its target, then hides and waits in a pool to be used again. The last coin of a shower makes the
 * campaign window update its gold or soul counter.
 */
#include "features/pve/campaign/CoinEffect.h"

#include "features/pve/campaign/CampaignWindow.h"
#include "platform/base/Random.h"

// ---- A single coin
void UI_HookAwardItem::SetState(CoinState state) {
    HOTFIX(SetState, state);
    m_state = state;
    SetActive(state == CoinState::Show);
}

void UI_HookAwardItem::Init() {
    HOTFIX(Init);
    node().SetPos(mInitTrans->Pos());
    SetState(CoinState::Hide);
}

void UI_HookAwardItem::Move(bool isLast) {
    HOTFIX(Move, isLast);
    mIsRefresh = isLast;
    SetState(CoinState::Show);
    mTweener = Tween::Move(node(), mTargetTrans->Pos(), 0.4);
    mTweener.OnUpdate([this] { node().SetAngles({Random::Float(20, 180), Random::Float(10, 180), 0}); });
    mTweener.OnEnd([this] { AnimationCompleted(); });
}

// Init comes first, so that each coin is hidden and free again, also those that update nothing.
// The window is checked because it can be gone by the time a coin lands.
void UI_HookAwardItem::AnimationCompleted() {
    HOTFIX(AnimationCompleted);
    Init();
    if (!mIsRefresh) return;
    mIsRefresh = false;
    if (!UI_BattlePanel::mInstance) return;
    if (mIsGold) UI_BattlePanel::mInstance->UpdateOwnerGold();
    else UI_BattlePanel::mInstance->UpdateOwnerStone();
}

// ---- Several coins
void UI_HookAwardEffect::Init() { HOTFIX(Init); }  // nothing to do: the coins are created when they are needed

void UI_HookAwardEffect::PlayEffect() {
    HOTFIX(PlayEffect);
    PopCoins();
}

void UI_HookAwardEffect::PopCoins() {
    HOTFIX(PopCoins);
    mMaxCount = Random::Int(4, 7);
    constexpr double kInterval = 0.1;  // seconds between two coins
    // All flights last 0.4 s, so the last coin to leave is also the last to land. Four coins leave
    // after 0.1 to 0.4 s, and the counter changes after about 0.8 s.
    for (int i = 1; i <= mMaxCount; ++i) {
        const bool isLast = i == mMaxCount;
        Call([this, isLast] { GetFreeCoin()->Move(isLast); }, i * kInterval);
    }
}

// Move shows a coin at once, so one in flight is not handed out twice.
Ref<UI_HookAwardItem> UI_HookAwardEffect::GetFreeCoin() {
    HOTFIX(GetFreeCoin);
    for (const Ref<UI_HookAwardItem>& coin : mPoolItems)
        if (coin->State() == UI_HookAwardItem::CoinState::Hide) return coin;
    Ref<Node> made = mCoin->node().Copy(Ref<Node>(node()));
    Ref<UI_HookAwardItem> coin = made->Get<UI_HookAwardItem>();
    made->SetActive(true);
    coin->Init();
    return mPoolItems.emplace_back(coin);
}

void UI_HookAwardEffectControl::Init() {
    HOTFIX(Init);
    for (const Ref<UI_HookAwardEffect>& effect : mEffects) effect->Init();
}

void UI_HookAwardEffectControl::PlayEffect() {
    HOTFIX(PlayEffect);
    for (const Ref<UI_HookAwardEffect>& effect : mEffects) effect->PlayEffect();
}
