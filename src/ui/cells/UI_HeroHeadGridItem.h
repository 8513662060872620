#pragma once
#include "ui/UIBaseItem.h"

struct HeroData;
struct S_Role;

// A hero's portrait: head, frame for its stars, camp, job and level. Clicks are reported through OnSelectedItem.
class UI_HeroHeadGridItem : public UIBaseItem {
    FIELDS(UI_HeroHeadGridItem, UIBaseItem, m_SelectedBtn, m_HeroIcon, m_HeroCampIcon, m_Mask, m_FrameBK, m_HeroZyIcon,
           m_HeroLevel, m_YellowStars, m_IsShowIcon)
    OPTIONAL_FIELDS(UI_HeroHeadGridItem, m_HeroName, m_HeroBgImg, m_zyTexts, OnSelectedItem)
public:
    Slot<Shared<S_Role>> OnSelectedItem;
    Shared<S_Role> m_itemInfo;
    bool mIsMirror = false;  // shows a kind of hero, not a hero of the player
    Ref<Button> m_SelectedBtn;  // its node contains the whole portrait

    void Init() {}
    virtual void SetItemUI(Shared<S_Role> role);
    void SetItemUI(Ptr<const HeroData> data, int level);
    // Shows pictures that are already loaded, e.g. for a head that flies from one list to another. With a role, its own frame and
    // head replace them once they are loaded. Without one, level, job and stars stay as they were.
    void SetRoleUI(Shared<S_Role> role, Ref<Sprite> frame, Ref<Sprite> camp, Ref<Sprite> head);
    void SetHide(bool visible);  // despite its name, true shows the portrait
    void SetImageMat(bool gray);
    void SetStars(int count);
    void HideYellowStars();
    void SelectedItem();

    void Awake() override;

protected:
    void ShowHead(const HeroData& hero);

    Ref<Image> m_HeroIcon, m_HeroCampIcon;
    Ref<Image> m_Mask;  // covers heroes that the player has never had
    Ref<Image> m_FrameBK, m_HeroZyIcon;
    Ref<Text> m_HeroLevel, m_HeroName;
    Ref<Image> m_HeroBgImg;
    std::array<Ref<Image>, 5> m_YellowStars;
    std::vector<Ref<Text>> m_zyTexts;
    bool m_IsShowIcon = true;  // false: large portrait
};
