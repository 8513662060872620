#pragma once
#include "data/records/ExpeditionRecords.h"
#include "ui/UIBaseForm.h"

class UI_CallResLight;
class UI_ExpeditionBoxBtn;
class UI_ExpeditionEnemyWin;
class UI_ExpeditionNodeBtn;

// What the expedition's window has to update: the first argument of UIManager::RefreshUIForms for ExpeditionPanel.
enum class RefreshExpedition {
    Chest = 1,  // shows the content of the chest that the player has opened
    Enemy,  // shows the opponent whose data has arrived
    Phase,  // the expedition has begun or ended
    Progress
};

bool IsExpeditionWon();  // all fifteen fights

// The expedition's window, with fifteen fights against other players' teams, and a chest after every third fight. Heroes do not
// heal between the fights.
class UI_ExpeditionPanel : public UIBaseForm {
    FIELDS(UI_ExpeditionPanel, UIBaseForm, mCloseBtn, mGetAwardBtn, mShopBtn, mCloseAwardBtn, mHelpBtn, mTime, mAwardDesc,
           mGetBtnDesc, mTimeDesc, mShopDesc, mAwardObj, m_ItemCellList, mNodeBtns, mBoxBtns, mEnemyWin, showjt)
public:
    enum class WatchAwardType { Get, Preview };

    int mCurPos() const;
    void InitWinUI();
    void ClickNodeBtn(int pos, int state);
    void ClickBox(int state, int pos);
    void ShowBoxAward(WatchAwardType type, std::vector<ArenaRewardItem> items);
    void CloseAwardWin();

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnDisplay() override;
    void OnReconnect() override;

private:
    void ShowProgress();
    void Refresh();
    void SetTitleTime();
    void SetBtnsUI();
    void SetBoxUI();
    void ClickShopBtn();
    void ShowHelp();
    void ClosePanel();

    Ref<Button> mCloseBtn, mGetAwardBtn, mShopBtn, mCloseAwardBtn, mHelpBtn;
    Ref<Text> mTime, mAwardDesc, mGetBtnDesc, mTimeDesc, mShopDesc;
    Ref<Node> mAwardObj;  // the content of a chest
    Ref<Node> showjt;  // an effect that is only shown while the window is open
    std::array<Ref<UI_ItemCell>, 4> m_ItemCellList;
    std::array<Ref<UI_ExpeditionNodeBtn>, 15> mNodeBtns;
    std::array<Ref<UI_ExpeditionBoxBtn>, 5> mBoxBtns;
    Ref<UI_ExpeditionEnemyWin> mEnemyWin;
};

// The button for one of the fights.
class UI_ExpeditionNodeBtn : public Component {
    FIELDS(UI_ExpeditionNodeBtn, Component, mPanel, mSelectedLight, mIconNew, mIconPass, mIconSelected, mGrayIcon, mBtn, mBtnDesc)
    OPTIONAL_FIELDS(UI_ExpeditionNodeBtn, mIndex, mStateType)
public:
    enum State { Locked, Beaten, Current, Finished };
    int mIndex = 1;  // from 1, in the order of the fights
    void SetFlagState(int state);

    void Awake() override;

private:
    void ClickBtn();

    Ref<UI_ExpeditionPanel> mPanel;
    Ref<UI_CallResLight> mSelectedLight;
    Ref<Image> mIconNew, mIconPass, mIconSelected, mGrayIcon;
    Ref<Button> mBtn;
    Ref<Text> mBtnDesc;
    int mStateType = 0;
};

// The button for a chest.
class UI_ExpeditionBoxBtn : public Component {
    FIELDS(UI_ExpeditionBoxBtn, Component, mPanel, mSelectedLight, mClosedIcon, mOpenedIcon, mAbleIcon, mGrayIcon, mBtn)
    OPTIONAL_FIELDS(UI_ExpeditionBoxBtn, mIndex, mStateType)
public:
    enum State { Closed, Opened, Able, Finished };  // Able: can be opened
    int mIndex = 1;  // from 1
    void SetFlagState(int state);

    void Awake() override;

private:
    void ClickBtn();

    Ref<UI_ExpeditionPanel> mPanel;
    Ref<UI_CallResLight> mSelectedLight;
    Ref<Image> mClosedIcon, mOpenedIcon, mAbleIcon, mGrayIcon;
    Ref<Button> mBtn;
    int mStateType = 0;
};
