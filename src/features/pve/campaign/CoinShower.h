#pragma once
#include "platform/motion/Tween.h"

// A few coins that fly from what the player takes to the counter above, which shows the new amount as the last one lands.

class UI_HookAwardItem : public Component {  // one coin
    FIELDS(UI_HookAwardItem, Component, mInitTrans, mTargetTrans)
    OPTIONAL_FIELDS(UI_HookAwardItem, mIsGold, mIsRefresh)
public:
    enum class CoinState { Hide, Show };

    void Init();
    void Move(bool isLast);
    void AnimationCompleted();
    CoinState State() const { return m_state; }
    void SetState(CoinState state);

    bool mIsGold = false;  // else for the souls
    bool mIsRefresh = false;  // the last of its shower
    Ref<Node> mInitTrans, mTargetTrans;

private:
    CoinState m_state = CoinState::Hide;
    TweenRef mTweener;
};

class UI_HookAwardEffect : public Component {  // the coins of one way
    FIELDS(UI_HookAwardEffect, Component, mCoin)
    OPTIONAL_FIELDS(UI_HookAwardEffect, mPoolItems, mMaxCount)
public:
    void Init();
    void PlayEffect();
    void PopCoins();

    Ref<UI_HookAwardItem> mCoin;  // the others are copies of it
    std::vector<Ref<UI_HookAwardItem>> mPoolItems;
    int mMaxCount = 0;  // in the present shower

private:
    Ref<UI_HookAwardItem> FreeCoin();
};

class UI_HookAwardEffectControl : public Component {  // all ways together
    FIELDS(UI_HookAwardEffectControl, Component, mEffects)
public:
    void Init();
    void PlayEffect();

    std::vector<Ref<UI_HookAwardEffect>> mEffects;
};
