#include "ui/cells/UI_RoleHeadItem.h"

#include "core/Utility.h"
#include "data/PlayerData.h"
#include "data/ProtectedHeroes.h"
#include "data/TableWrapper.h"
#include "hotpatch/PatchRegister.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/tips/TopTips.h"

static const PatchDelegateRegister::Signatures kCallbackTypes([](ScriptDomain& domain) {
    domain.RegisterCallback<void(Shared<S_Role>)>();
    domain.RegisterCallback<void(Shared<S_Role>, Ref<Node>)>();
});

// ---- Clicks
void UI_RoleHeadItem::Awake() {
    HOTFIX(Awake);
    m_SelectedBtn->onClick.Subscribe(this, &UI_RoleHeadItem::ClickHero);
    if (m_LockBtn) m_LockBtn->onClick.Subscribe(this, &UI_RoleHeadItem::ClickLock);
}

void UI_RoleHeadItem::Init() {
    HOTFIX(Init);
    m_SelectedBtn->onClick.Unsubscribe(this, &UI_RoleHeadItem::SelectedItem);
    m_SelectedBtn->onClick.Subscribe(this, &UI_RoleHeadItem::SelectedItem);
}

void UI_RoleHeadItem::SelectedItem() {
    HOTFIX(SelectedItem);
    OnSelectedItem.Call(m_itemInfo);
}

void UI_RoleHeadItem::ClickHero() {
    HOTFIX(ClickHero);
    EventSystem::IgnoreSecondTap();  // a second tap would undo the selection, or select the hero that has moved into this place
    OnSelectedItemObj.Call(m_itemInfo, node());
    OnSelectedHeroObj.Call(heroTabeid, node());
    OnHeroComNeedObj.Call(node());
}

void UI_RoleHeadItem::ClickLock() {
    HOTFIX(ClickLock);
    if (int reason = m_itemInfo ? ProtectionReason(*m_itemInfo) : 0) TopTips::ShowTopTips(reason);
}

// ---- One of the player's heroes
void UI_RoleHeadItem::SetItemUI(Shared<S_Role> role, enumHeroHeadType type) {
    HOTFIX(SetItemUI, role, type);
    ShowRole(role);
    ShowHero(*role->m_heroData);
    if (type == enumHeroHeadType::None) return;
    if (type == enumHeroHeadType::Replacement) {
        m_Mask->SetActive(false);
        role->m_IsSelect = false;
    } else if (type == enumHeroHeadType::DrunkeryHeroList && HeroSelection::forPubTask) {
        role->m_IsSelect = IsBusyInPub(*role);
        m_Mask->SetActive(role->m_IsSelect);
    } else if (type == enumHeroHeadType::HeroDecompose && HeroSelection::forDecompose) {
        m_IsSelect = HeroSelection::forDecompose.Call(role->m_guid);
        if (m_IsSelect) m_Mask->SetActive(true);
    }
    ShowLock();
}

void UI_RoleHeadItem::SetDrunkeryHeroUI(Shared<S_Role> role) {
    HOTFIX(SetDrunkeryHeroUI, role);
    ShowRole(role);
    SetStars(role->m_heroData->MaxStar);
}

void UI_RoleHeadItem::ShowRole(const Shared<S_Role>& role) {
    HOTFIX(ShowRole, role);
    m_itemInfo = role;
    mIsMirror = role->m_isMirror;
    m_HeroLevel->text = std::to_string(role->m_roleLevel);
    const auto& everOwned = Player().m_HistroyRoleTabIds;
    m_Mask->SetActive(mIsMirror && std::ranges::find(everOwned, role->m_tabId) == everOwned.end());
}

void UI_RoleHeadItem::SetHeadUI(Shared<S_Role> role, Ptr<const HeroData> data, int level) {
    HOTFIX(SetHeadUI, role, data, level);
    m_HeroLevel->text = std::to_string(level);
    ShowHero(*data);
    if (role && HeroSelection::forPubTask) role->m_IsSelect = IsBusyInPub(*role);
    m_Mask->SetActive(false);
}

bool UI_RoleHeadItem::IsBusyInPub(const S_Role& role) const {
    HOTFIX(IsBusyInPub, role);
    const auto& away = Player().m_PubTaskAllFormationHero;
    return std::ranges::find(away, role.m_guid) != away.end() || HeroSelection::forPubTask.Call(role.m_guid);
}

// ---- Composing
void UI_RoleHeadItem::SetHeroComHead(std::int64_t heroGuid, int formulaIndex) {
    HOTFIX(SetHeroComHead, heroGuid, formulaIndex);
    Shared<S_Role> role = Player().GetRole(heroGuid);
    if (!role) return;
    m_itemInfo = role;
    if (const auto& hero = role->m_heroData) {
        HeroComGuid = heroGuid;
        m_HeroLevel->text = std::to_string(role->m_roleLevel);
        ShowHero(*hero);
        SetSelected(HeroSelection::forCompose.Call(heroGuid));
    }
    ShowLock();
}

void UI_RoleHeadItem::SetHeroHead(int heroTabId, int star) {
    HOTFIX(SetHeroHead, heroTabId, star);
    if (auto hero = TableWrapper<HeroData>::Instance->GetData(heroTabId)) {
        heroTabeid = heroTabId;
        m_HeroLevel->text.clear();
        if (star < 1) ShowHero(*hero);
        else ShowHead(*hero, star, star);
        SetSelected(false);
    }
    if (HeroSelection::composeTarget) SetSelected(HeroSelection::composeTarget.Call(heroTabId));
}

void UI_RoleHeadItem::SetCostHeroHead(int heroTabId, const NeedItemData* need) {
    HOTFIX(SetCostHeroHead, heroTabId, need);
    auto own = TableWrapper<HeroData>::Instance->GetData(heroTabId);
    auto hero = own;
    if (!own && need) hero = TableWrapper<HeroData>::Instance->GetData(need->HeroId);
    const bool anyOfCamp = !hero && need && need->HeroId == -1;
    if (hero || anyOfCamp) {
        m_HeroLevel->text.clear();
        SetSelected(false);
    }
    if (hero) ShowHead(*hero, hero->Star, own ? hero->MaxStar : need->Star);
    if (m_HeroJobIcon) m_HeroJobIcon->SetActive(static_cast<bool>(hero));
    if (anyOfCamp) {
        SetItemIcon(m_HeroIcon, Utility::GetHeroChipByStar(need->Star));
        SetHeroHeadFrameByStarLvl(m_Frame, need->Star);
        SetGroupIcon(m_HeroCampIcon, need->Group);
        SetStars(need->Star);
    }
    if (need) SetNeedNum(*need, 0);
}

void UI_RoleHeadItem::SetNeedNum(const NeedItemData& need, int selectCount) {
    HOTFIX(SetNeedNum, need, selectCount);
    if (!m_NeedNum) return;
    const bool enough = selectCount == need.Number;
    m_NeedNum->SetActive(true);
    m_NeedNum->text = Format("<color=#{0}>{1}/{2}</color>", enough ? "48F81E" : "FFFFFF", std::max(selectCount, 0), need.Number);
    SetGrey(m_HeroCampIcon, !enough);
    SetGrey(m_HeroIcon, !enough);
    for (const Ref<Image>& star : m_YellowStars) SetGrey(star, !enough);
}

// ---- The dungeon
void UI_RoleHeadItem::SetDungeonHeadUI(int heroTabId, int level, int dead) {
    HOTFIX(SetDungeonHeadUI, heroTabId, level, dead);
    m_HeroLevel->text = std::to_string(level);
    if (auto hero = TableWrapper<HeroData>::Instance->GetData(heroTabId)) ShowHero(*hero);
    m_Mask->SetActive(false);
    for (const Ref<Image>& image : {m_HeroCampIcon, m_HeroIcon, m_Frame, m_StarTop}) SetGrey(image, dead == 1);
    for (const Ref<Image>& star : m_YellowStars) SetGrey(star, dead == 1);
    for (const Ref<Image>& star : m_StarRed) SetGrey(star, dead == 1);
}

// ---- Common to all
void UI_RoleHeadItem::ShowHero(const HeroData& hero) {
    HOTFIX(ShowHero, hero);
    ShowHead(hero, hero.Star, hero.MaxStar);
}

void UI_RoleHeadItem::ShowHead(const HeroData& hero, int frameStar, int stars) {
    HOTFIX(ShowHead, hero, frameStar, stars);
    SetGroupIcon(m_HeroCampIcon, hero.Group);
    if (m_HeroJobIcon) SetJobIcon(m_HeroJobIcon, hero.Job);
    SetImageSprite(m_HeroIcon, hero.HeroCard, false);
    SetHeroHeadFrameByStarLvl(m_Frame, frameStar);
    SetStars(stars);
}

void UI_RoleHeadItem::SetSelected(bool chosen) {
    HOTFIX(SetSelected, chosen);
    m_IsSelect = chosen;
    m_Mask->SetActive(chosen);
}

void UI_RoleHeadItem::ShowLock() {
    HOTFIX(ShowLock);
    if (m_Lock) m_Lock->SetActive(ProtectionReason(*m_itemInfo) != 0);
}

// Shows up to five yellow stars for levels 1 to 5, up to four red ones for 6 to 9, and a single large one from 10 on.
void UI_RoleHeadItem::SetStars(int count) {
    HOTFIX(SetStars, count);

    struct Line {
        float first;  // x position of the first star
        float step;  // distance between two stars
    };

    // By the number of stars.
    constexpr Line kYellow[] = {{0, 0}, {0, 25}, {13, 26}, {25, 25}, {39, 26}, {50, 25}};
    constexpr Line kRed[] = {{0, 30}, {0, 30}, {16, 30}, {29, 30}, {44.8F, 30}};
    const int yellow = count < 6 ? std::max(count, 0) : 0;
    const int red = count >= 6 && count < 10 ? count - 5 : 0;
    ShowStarLine(m_YellowStars, yellow, kYellow[yellow].first, kYellow[yellow].step);
    ShowStarLine(m_StarRed, red, kRed[red].first, kRed[red].step);
    m_StarTop->SetActive(count >= 10);
}

void UI_RoleHeadItem::ShowStarLine(std::span<const Ref<Image>> stars, int count, float first, float step) {
    HOTFIX(ShowStarLine, stars, count, first, step);
    for (int i = 0; i < static_cast<int>(stars.size()); ++i) {
        const Ref<Image>& star = stars[static_cast<std::size_t>(i)];
        star->SetActive(i < count);
        if (i < count) star->node().SetLocalPos({first - step * static_cast<float>(i), 0, 0});
    }
}
