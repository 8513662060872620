#pragma once
#include "features/arena/tower/TowerWindow.h"
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

class UI_ClimbEnemyHead;
class UI_ItemCell;
struct TowerData;

// The page of the current floor, with its enemies and the rewards for a victory. It slides in over the doors.
class UI_ClimbBattleWin : public Component {
    FIELDS(UI_ClimbBattleWin, Component, mWinObj, mTrans, mEnemies, mTitle, mPower, mHistroyBtn, mBattleBtn, mCloseBtn, mItems)
public:
    bool IsOpen() const;
    void OpenWin();
    void UpdateWinInfo();
    void ShowWin();
    void HideWin();
    void NoAnimationHideWin();

    void Awake() override;

private:
    void ClickTag(TowerPage page);
    void CloseChild(bool hasAni);
    void SetUI(int stairFloor);
    void SetPos(bool hasThird);  // arranges two or three rewards
    void CloseBattleWin();
    void ClickHistroy();
    void ClickBattle();

    Ref<Node> mWinObj;
    Ref<Node> mTrans;  // the part that slides
    std::array<Ref<UI_ClimbEnemyHead>, 6> mEnemies;  // one for each position in their formation
    Ref<Text> mTitle, mPower;
    Ref<Button> mHistroyBtn, mBattleBtn, mCloseBtn;
    std::array<Ref<UI_ItemCell>, 3> mItems;
    TweenRef m_move;
};
