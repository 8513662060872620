#pragma once
#include "ui/UIBaseItem.h"

struct HeroData;
struct S_Role;

// A hero as a small portrait: head, frame by its stars, camp, job and level. A click reports it to the window that owns the cell.
class UI_HeroHeadGridItem : public UIBaseItem {
    FIELDS(UI_HeroHeadGridItem, UIBaseItem, m_SelectedBtn, m_HeroIcon, m_HeroCampIcon, m_Mask, m_FrameBK, m_HeroZyIcon,
           m_HeroLevel, m_YellowStars, m_IsShowIcon)
    OPTIONAL_FIELDS(UI_HeroHeadGridItem, m_HeroName, m_HeroBgImg, m_zyTexts, OnSelectedItem)
public:
    Slot<Shared<S_Role>> OnSelectedItem;
    Shared<S_Role> m_itemInfo;
    bool mIsMirror = false;  // stands for a kind of hero
    Ref<Button> m_SelectedBtn;  // its node is the whole head

    void Init() {}
    virtual void SetItemUI(Shared<S_Role> role);
    void SetItemUI(Ptr<const HeroData> data, int level);
    // With pictures that are there already, as for a head that flies from one list to another; without a role only these change.
    void SetRoleUI(Shared<S_Role> role, Ref<Sprite> frame, Ref<Sprite> camp, Ref<Sprite> head);
    void SetHide(bool visible);
    void SetImageMat(bool gray);
    void SetStars(int count);
    void HideYellowStars();
    void SelectedItem();

    void Awake() override;

protected:
    void ShowHead(const HeroData& hero);

    Ref<Image> m_HeroIcon, m_HeroCampIcon;
    Ref<Image> m_Mask;  // over a hero whom the player has never had
    Ref<Image> m_FrameBK, m_HeroZyIcon;
    Ref<Text> m_HeroLevel, m_HeroName;
    Ref<Image> m_HeroBgImg;
    std::array<Ref<Image>, 5> m_YellowStars;
    std::vector<Ref<Text>> m_zyTexts;
    bool m_IsShowIcon = true;  // false: the large portrait
};
