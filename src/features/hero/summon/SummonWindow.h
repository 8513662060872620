#pragma once
#include "features/hero/summon/SummonButton.h"
#include "ui/UIBaseForm.h"

struct ClipPlayer;
class HeroEnergyBar;
class UI_CallSelectTypeWin;

// Where heroes are summoned: a page with the three ways to do it, and one with what came of it. Each summon for diamonds fills
// the energy; once it is full, it brings a hero too.
class UI_CallHeroPanel : public UIBaseForm {
    FIELDS(UI_CallHeroPanel, UIBaseForm, mCloseBtn, mAddDiamondBtn, mEnergy, mMainWin, mCloseBtnDesc, mOwnerDiamond, mRuleBtn,
           showjx, callAni)
public:
    enum Page : int { Types, Result };
    static inline Ref<UI_CallHeroPanel> mInstance;

    // ---- For its pages
    Event<int> OnClickTag, OnRefreshWin;  // show that page; it has something new to show
    Event<> OnInitChildWin, OnCloseWin;  // both hide
    std::vector<int> mAwarItems;  // the heroes that the last summon has brought, by table id
    SummonKind mClickTableType{};  // what was pressed on the first page
    int mClickBtnIndex = 0;

    void ShowCallAni(int index);
    void ShowCallWin();
    void ShowCallResultWin();
    void RefreshWin(int page);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnAmounts() override;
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
    Ref<Node> showjx;  // what decorates the window while it is open
    Ref<ClipPlayer> callAni;  // "CallHero1" to "CallHero3", one for each way
};

// One way to summon: its tickets, when it is free again, and a button each for one hero and for ten.
class UI_CallHeroAloneTable : public UIBaseItem {
    FIELDS(UI_CallHeroAloneTable, UIBaseItem, mBtns, m_TypeName, m_TimeDesc, mOwnerNum, m_ItemIcon)
    OPTIONAL_FIELDS(UI_CallHeroAloneTable, mCurType)
public:
    Ref<Text> m_TimeDesc;
    int mPropTabId = 0;  // the tickets

    void SetUI();

private:
    SummonKind mCurType{};
    std::array<Ref<UI_CallBtn>, 2> mBtns;
    Ref<Text> m_TypeName, mOwnerNum;
    Ref<Image> m_ItemIcon;
};

// The first page.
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
    std::array<Ref<UI_CallHeroAloneTable>, 3> mTables;  // as SummonKind counts them
};
