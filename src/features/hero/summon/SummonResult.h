#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

class UI_CallBtn;
class UI_CallResLight;
class UI_HeroHeadGridItem;
class UISound;
struct S_Role;

// What a summon has brought, hero by hero: a single one in the middle, several card by card into their places. Whoever has five
// stars is shown large first, and stands in a light. Then the summon can be repeated.
class UI_CallResultWin : public UIBaseItem {
    FIELDS(UI_CallResultWin, UIBaseItem, mWinObj, mCloseBtn, mOneLight, mTenLight, m_leftBtn, m_rightBtn, mTargetPos,
           mAwardItemIcons, mCenterHead, mCenterItem, mMoveItem, usound, showJ, bgAni, bgTx, btns, bigRoot, bigRootTx, bigItem,
           bigIcon, bigCamp)
public:
    static inline int callType = 0;  // the animation of the window that comes before the heroes

    void Awake() override;

private:
    void ClickWinSwitch(int page);
    void RefreshWin(int page);
    void CloseWin();
    void UpdateData();
    void StopReveal();
    void HideAllHeads();
    void SetBtns();
    void ShowInfo(const Shared<S_Role>& hero);

    Routine ShowCallItems(bool afterAnimation);
    Routine PlayEffect(int place);
    Routine ShowBigItemAni(int hero, int place);
    void ShowCell(int place);
    void PlayBackground(const std::string& clip);
    int HeroAt(int place) const;

    Ref<Node> mWinObj;
    Ref<Button> mCloseBtn;
    Ref<UI_CallResLight> mOneLight;
    std::array<Ref<UI_CallResLight>, 10> mTenLight;
    Ref<UI_CallBtn> m_leftBtn, m_rightBtn;
    std::array<Ref<Node>, 10> mTargetPos;
    std::array<Ref<UI_HeroHeadGridItem>, 10> mAwardItemIcons;
    Ref<UI_HeroHeadGridItem> mCenterHead;
    Ref<Node> mCenterItem;
    Ref<Node> mMoveItem;  // a card that is about to show its hero
    Ref<UISound> usound;  // a single hero, the first of several
    Ref<Node> showJ;
    Ref<ClipPlayer> bgAni;
    Ref<Node> bgTx;
    Ref<Node> btns;
    Ref<Node> bigRoot, bigRootTx, bigItem;  // a rare hero
    Ref<Image> bigIcon, bigCamp;

    RoutineRef mIr;  // the reveal
    TweenRef m_moving;  // of the card, or of the rare hero
    int ItemTotal = 0;
};
