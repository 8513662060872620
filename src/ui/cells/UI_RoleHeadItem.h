#pragma once
#include "data/tables/HeroTables.h"
#include "ui/UIBaseItem.h"

struct S_Role;

// The window that shows the cell. HeroDecompose and DrunkeryHeroList dim the heroes that are selected there.
enum class enumHeroHeadType { None, HeroDecompose, DrunkeryHeroList, Replacement };

// Lets cells ask the windows which heroes are selected. A window registers a callback, which stays active until the window is
// destroyed:
//
//     HeroSelection::forDecompose = {this, &UI_HeroDecomposePanel::IsChosen};
struct HeroSelection {
    static inline Slot<bool(std::int64_t)> forDecompose;  // by guid
    static inline Slot<bool(std::int64_t)> forPubTask;
    static inline Slot<bool(std::int64_t)> forCompose;
    static inline Slot<bool(int)> composeTarget;  // the hero that is to be composed, by table id
};

// A hero's head in lists and slots. The owner fills it with one of the Set… methods, which differ in the data they start from,
// and sets the callbacks that it needs. The template can omit the job icon, the lock and the number.
class UI_RoleHeadItem : public UIBaseItem {
    FIELDS(UI_RoleHeadItem, UIBaseItem, m_SelectedBtn, m_HeroIcon, m_HeroCampIcon, m_Mask, m_StarTop, m_Frame, m_HeroLevel,
           m_YellowStars, m_StarRed)
    OPTIONAL_FIELDS(UI_RoleHeadItem, m_ShowHeroListBtn, m_LockBtn, m_HeroJobIcon, m_Lock, m_RedPoint, m_NeedNum, OnSelectedItem,
                    OnSelectedItemObj, OnSelectedHeroObj, OnHeroComNeedObj)
public:
    using NeedItemData = HeroFormulaData::NeedItemData;

    Slot<Shared<S_Role>> OnSelectedItem;  // only called after Init()
    Slot<Shared<S_Role>, Ref<Node>> OnSelectedItemObj;  // passes the cell's node, as do those below
    Slot<int, Ref<Node>> OnSelectedHeroObj;  // passes heroTabeid
    Slot<Ref<Node>> OnHeroComNeedObj;

    const Shared<S_Role>& mItemInfo() const { return m_itemInfo; }
    bool mIsMirror = false;  // shows a kind of hero, not a hero of the player
    bool m_IsSelect = false;
    std::int64_t HeroComGuid = 0;  // set by SetHeroComHead
    int heroTabeid = 0;  // set by SetHeroHead
    Ref<Button> m_SelectedBtn, m_ShowHeroListBtn, m_LockBtn;
    Ref<Image> m_HeroIcon, m_HeroCampIcon, m_HeroJobIcon, m_Frame;
    Ref<Image> m_Mask, m_Lock, m_RedPoint;  // m_RedPoint is controlled by the owner

    void Init();
    void SetItemUI(Shared<S_Role> role, enumHeroHeadType type);
    void SetHeadUI(Shared<S_Role> role, Ptr<const HeroData> data, int level);  // for pub tasks; `role` may be null
    void SetDrunkeryHeroUI(Shared<S_Role> role);  // sets no pictures: the owner copies them from another cell
    void SetHeroComHead(std::int64_t heroGuid, int formulaIndex);  // for composing: a hero that can be chosen as material
    void SetHeroHead(int heroTabId, int star);  // a kind of hero; star 0: the hero's own stars
    void SetCostHeroHead(int heroTabId, const NeedItemData* need);  // a material that a formula requires
    void SetNeedNum(const NeedItemData& need, int selectCount);
    void SetDungeonHeadUI(int heroTabId, int level, int dead);  // `dead` is 1 for a dead hero
    void SetStars(int count);

    void Awake() override;

private:
    void ClickHero();
    void ClickLock();
    void SelectedItem();
    void ShowRole(const Shared<S_Role>& role);
    void ShowHero(const HeroData& hero);
    void ShowHead(const HeroData& hero, int frameStar, int stars);
    void SetSelected(bool chosen);
    void ShowLock();
    bool IsBusyInPub(const S_Role& role) const;
    void ShowStarLine(std::span<const Ref<Image>> stars, int count, float first, float step);

    Shared<S_Role> m_itemInfo;
    Ref<Image> m_StarTop;  // for ten stars or more
    Ref<Text> m_HeroLevel, m_NeedNum;
    std::array<Ref<Image>, 5> m_YellowStars;
    std::array<Ref<Image>, 4> m_StarRed;  // for six to nine stars
};
