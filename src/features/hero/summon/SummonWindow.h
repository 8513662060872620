#pragma once
#include "features/hero/summon/SummonButton.h"
#include "ui/UIBaseForm.h"

struct ClipPlayer;
class HeroEnergyBar;
class UI_CallSelectTypeWin;

// Summons heroes. One page offers the three kinds of summons, another one shows the result. Summons of the Diamond kind fill the
// energy bar, which can be exchanged for a hero when it is full.
class UI_CallHeroPanel : public UIBaseForm {
    FIELDS(UI_CallHeroPanel, UIBaseForm, mCloseBtn, mAddDiamondBtn, mEnergy, mMainWin, mCloseBtnDesc, mOwnerDiamond, mRuleBtn,
           showjx, callAni)
public:
    enum Page : int { Types, Result };
    static inline Ref<UI_CallHeroPanel> mInstance;

    // ---- For the pages
    Event<int> OnClickTag;  // this page is to be shown
    Event<int> OnRefreshWin;  // this page's data has changed
    Event<> OnInitChildWin;  // the window opens
    Event<> OnCloseWin;  // the window closes
    std::vector<int> mAwarItems;  // table ids of the heroes from the last summon
    SummonKind mClickTableType{};  // the kind chosen on the first page
    int mClickBtnIndex = 0;  // and the button pressed there, 0: one hero, 1: ten

    void ShowCallAni(int index);
    void ShowCallWin();
    void ShowCallResultWin();
    void RefreshWin(int page);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnReconnect() override;
    void OnDisplay() override;
    void OnClose() override;

private:
    void ShowOwned();
    void ShowScene(bool on);
    void ClosePanel();
    void OpenAddDiamondWin();
    void ClickOpenRule();
    void QuestGetHero();

    Ref<Button> mCloseBtn, mAddDiamondBtn;
    Ref<HeroEnergyBar> mEnergy;
    Ref<UI_CallSelectTypeWin> mMainWin;
    Ref<Text> mCloseBtnDesc, mOwnerDiamond;
    Ref<Button> mRuleBtn;
    Ref<Node> showjx;  // decoration, visible while the window is open
    Ref<ClipPlayer> callAni;  // "CallHero1" to "CallHero3", one for each SummonKind
};

// One kind of summons: shows the player's tickets and the time until the next free summon. Its buttons summon one or ten heroes.
class UI_CallHeroAloneTable : public UIBaseItem {
    FIELDS(UI_CallHeroAloneTable, UIBaseItem, mBtns, m_TypeName, m_TimeDesc, mOwnerNum, m_ItemIcon)
    OPTIONAL_FIELDS(UI_CallHeroAloneTable, mCurType)
public:
    Ref<Text> m_TimeDesc;
    int mPropTabId = 0;  // item id of the tickets or points that pay for the summons

    void SetUI();

private:
    SummonKind mCurType{};
    std::array<Ref<UI_CallBtn>, 2> mBtns;
    Ref<Text> m_TypeName, mOwnerNum;
    Ref<Image> m_ItemIcon;
};

// The first page, with the three kinds of summons.
class UI_CallSelectTypeWin : public UIBaseItem {
    FIELDS(UI_CallSelectTypeWin, UIBaseItem, mWinObj, mTables)
public:
    void OpenMainWin();

    void Awake() override;

private:
    void ClickWinSwitch(int page);
    void RefreshWin(int page);
    void ShowTables();
    void CloseWin();
    void ShowNormalTime(std::int64_t seconds);
    void ShowDiamondTime(std::int64_t seconds);

    Ref<Node> mWinObj;
    std::array<Ref<UI_CallHeroAloneTable>, 3> mTables;  // by SummonKind
};
