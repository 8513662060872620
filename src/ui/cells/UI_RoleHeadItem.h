#pragma once
#include "data/tables/HeroTables.h"
#include "ui/UIBaseItem.h"

struct S_Role;

// Whose choice dims the cell.
enum class enumHeroHeadType { None, HeroDecompose, DrunkeryHeroList, Replacement };

// Which heroes the windows have chosen, asked whenever a cell shows one. A window answers for as long as it exists:
//
//     ChosenHeroes::forDecompose = {this, &UI_HeroDecomposePanel::IsChosen};
struct ChosenHeroes {
    static inline Slot<bool(std::int64_t)> forDecompose;  // by guid
    static inline Slot<bool(std::int64_t)> forPubTask;
    static inline Slot<bool(std::int64_t)> forCompose;
    static inline Slot<bool(int)> toCompose;  // the kind of hero that is to come out of it, by table id
};

// A hero's head in lists to choose from and in slots to fill: the owner shows it through one of the Set… operations, each of
// which starts from something else, and sets the callbacks that it wants. A job icon, lock or count that the template lacks
// is left alone.
class UI_RoleHeadItem : public UIBaseItem {
    FIELDS(UI_RoleHeadItem, UIBaseItem, m_SelectedBtn, m_HeroIcon, m_HeroCampIcon, m_Mask, m_StarTop, m_Frame, m_HeroLevel,
           m_YellowStars, m_StarRed)
    OPTIONAL_FIELDS(UI_RoleHeadItem, m_ShowHeroListBtn, m_LockBtn, m_HeroJobIcon, m_Lock, m_RedPoint, m_NeedNum, OnSelectedItem,
                    OnSelectedItemObj, OnSelectedHeroObj, OnHeroComNeedObj)
public:
    using NeedItemData = HeroFormulaData::NeedItemData;

    Slot<Shared<S_Role>> OnSelectedItem;  // only after Init
    Slot<Shared<S_Role>, Ref<Node>> OnSelectedItemObj;  // the cell's node, here and below
    Slot<int, Ref<Node>> OnSelectedHeroObj;  // heroTabeid
    Slot<Ref<Node>> OnHeroComNeedObj;

    const Shared<S_Role>& mItemInfo() const { return m_itemInfo; }
    bool mIsMirror = false;  // stands for a kind of hero
    bool m_IsSelect = false;
    std::int64_t HeroComGuid = 0;  // of SetHeroComHead
    int heroTabeid = 0;  // of SetHeroHead
    Ref<Button> m_SelectedBtn, m_ShowHeroListBtn, m_LockBtn;
    Ref<Image> m_HeroIcon, m_HeroCampIcon, m_HeroJobIcon, m_Frame;
    Ref<Image> m_Mask, m_Lock, m_RedPoint;  // the red point is the owner's

    void Init();
    void SetItemUI(Shared<S_Role> role, enumHeroHeadType type);
    void SetHeadUI(Shared<S_Role> role, Ptr<const HeroData> data, int level);  // on a pub task; the role may be missing
    void SetDrunkeryHeroUI(Shared<S_Role> role);  // whose pictures the owner copies from another cell
    void SetHeroComHead(std::int64_t heroGuid, int formulaIndex);  // a material to choose
    void SetHeroHead(int heroTabId, int star);  // a kind of hero; star 0: its own
    void SetCostHeroHead(int heroTabId, const NeedItemData* need);  // a material that a formula asks for
    void SetNeedNum(const NeedItemData& need, int selectCount);
    void SetDungeonHeadUI(int heroTabId, int level, int dead);  // dead: 1
    void SetStars(int count);

    void Awake() override;

private:
    void ClickHero();
    void ClickLock();
    void SelectedItem();
    void ShowRole(const Shared<S_Role>& role);
    void ShowHero(const HeroData& hero);
    void ShowHead(const HeroData& hero, int frameStar, int stars);
    void ShowChosen(bool chosen);
    void ShowLock();
    bool IsBusyInPub(const S_Role& role) const;
    void ShowStarLine(std::span<const Ref<Image>> stars, int count, float first, float step);

    Shared<S_Role> m_itemInfo;
    Ref<Image> m_StarTop;  // ten stars and more
    Ref<Text> m_HeroLevel, m_NeedNum;
    std::array<Ref<Image>, 5> m_YellowStars;
    std::array<Ref<Image>, 4> m_StarRed;  // six to nine
};
