#pragma once
#include "platform/motion/Tween.h"

// The effect for collected idle rewards and for new enemies in the small battle: a few coins fly to the counter above, which is
// updated when the last one arrives.

class UI_HookAwardItem : public Component {  // a single coin
    FIELDS(UI_HookAwardItem, Component, mInitTrans, mTargetTrans)
    OPTIONAL_FIELDS(UI_HookAwardItem, mIsGold, mIsRefresh)
public:
    enum class CoinState { Hide, Show };

    void Init();
    void Move(bool isLast);
    void AnimationCompleted();
    CoinState State() const { return m_state; }
    void SetState(CoinState state);

    bool mIsGold = false;  // false: souls
    bool mIsRefresh = false;  // the last coin, which updates the counter
    Ref<Node> mInitTrans, mTargetTrans;

private:
    CoinState m_state = CoinState::Hide;
    TweenRef mTweener;
};

class UI_HookAwardEffect : public Component {  // the coins on one path
    FIELDS(UI_HookAwardEffect, Component, mCoin)
    OPTIONAL_FIELDS(UI_HookAwardEffect, mPoolItems, mMaxCount)
public:
    void Init();
    void PlayEffect();
    void PopCoins();

    Ref<UI_HookAwardItem> mCoin;  // all other coins are copies of this one
    std::vector<Ref<UI_HookAwardItem>> mPoolItems;
    int mMaxCount = 0;  // number of coins in the current effect

private:
    Ref<UI_HookAwardItem> GetFreeCoin();
};

class UI_HookAwardEffectControl : public Component {  // plays several effects together
    FIELDS(UI_HookAwardEffectControl, Component, mEffects)
public:
    void Init();
    void PlayEffect();

    std::vector<Ref<UI_HookAwardEffect>> mEffects;
};
