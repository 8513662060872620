#pragma once
#include "ui/UIBaseItem.h"

class UI_MatBlinking;
struct GroupAlpha;

// A kind of hero that is required as material, with the number of heroes chosen so far. It is grey and blinks until there are
// enough. The owner changes mSelectedHeroes and then calls SetSelctedNum.
class UI_HeroHeadWithMat : public UIBaseItem {
    FIELDS(UI_HeroHeadWithMat, UIBaseItem, mChildWin, mHeadIcon, mFrameBk, mBK, mCamp, mCarrer, mCarrerBK, mNum, m_SelectedBtn,
           mCarrerObj, mbling, m_Stars, mBlinkControl)
public:
    using OnSelectedHeroFunc = Slot<Ref<UI_HeroHeadWithMat>>;
    OnSelectedHeroFunc OnSelectedHero;

    int mHeroTabId = 0;  // 0: any hero with the following stars, camp and career
    int mStarNum = 0, mCampType = 0, mCarrerType = 0;
    int mNeedNum = 0;
    bool IsLighting = false;  // for use by the cell's owner
    bool _isLess = false;  // fewer heroes are chosen than needed
    std::vector<std::int64_t> mSelectedHeroes;

    // If headTabId is below 1, the stars, camp and career define which heroes are required.
    void SetItemData(int headTabId, int needNum, int camp, int carrer, int star);
    void SetSelctedNum();
    void InitHeroMat();  // clears mSelectedHeroes
    void ShowWin();
    void HideWin();

    void Awake() override;

private:
    void SelectedItem();
    void SetImageState(bool less);
    void ShowBling();
    void HideBling();

    Ref<Node> mChildWin;
    Ref<Image> mHeadIcon, mFrameBk, mBK, mCamp, mCarrer, mCarrerBK;
    Ref<Text> mNum;
    Ref<Button> m_SelectedBtn;
    Ref<Node> mCarrerObj;
    Ref<GroupAlpha> mbling;
    std::array<Ref<Image>, 5> m_Stars;
    Ref<UI_MatBlinking> mBlinkControl;
};
