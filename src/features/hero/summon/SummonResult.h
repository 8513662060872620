#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

class UI_CallBtn;
class UI_CallResLight;
class UI_HeroHeadGridItem;
class UISound;
struct S_Role;

// Shows the summoned heroes one after the other, then the buttons that repeat the summon. Heroes of five or more stars are first
// shown large, and are lit up.
class UI_CallResultWin : public UIBaseItem {
    FIELDS(UI_CallResultWin, UIBaseItem, mWinObj, mCloseBtn, mOneLight, mTenLight, m_leftBtn, m_rightBtn, mTargetPos,
           mAwardItemIcons, mCenterHead, mCenterItem, mMoveItem, usound, showJ, bgAni, bgTx, btns, bigRoot, bigRootTx, bigItem,
           bigIcon, bigCamp)
public:
    static inline int callType = 0;  // number of the window's animation before the heroes appear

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
    Routine PlayEffect(int index);
    Routine ShowBigItemAni(int hero, int index);
    void ShowCell(int index);
    void PlayBackground(const std::string& clip);
    int HeroAt(int index) const;

    Ref<Node> mWinObj;
    Ref<Button> mCloseBtn;
    Ref<UI_CallResLight> mOneLight;
    std::array<Ref<UI_CallResLight>, 10> mTenLight;
    Ref<UI_CallBtn> m_leftBtn, m_rightBtn;
    std::array<Ref<Node>, 10> mTargetPos;
    std::array<Ref<UI_HeroHeadGridItem>, 10> mAwardItemIcons;
    Ref<UI_HeroHeadGridItem> mCenterHead;
    Ref<Node> mCenterItem;
    Ref<Node> mMoveItem;  // the card that is about to reveal a hero
    Ref<UISound> usound;  // two sounds: one hero, several heroes
    Ref<Node> showJ;  // decoration at the beginning
    Ref<ClipPlayer> bgAni;  // the animated background
    Ref<Node> bgTx;  // effects in the background
    Ref<Node> btns;  // the buttons that repeat the summon
    Ref<Node> bigRoot, bigRootTx, bigItem;  // the large view of a rare hero
    Ref<Image> bigIcon, bigCamp;

    RoutineRef mIr;  // the running ShowCallItems
    TweenRef m_moving;  // moves the card or the large view
    int ItemTotal = 0;
};
