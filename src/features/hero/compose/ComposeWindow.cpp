#include "features/hero/compose/ComposeWindow.h"

#include <numeric>

#include "battle/Actor.h"
#include "data/HeroMaterials.h"
#include "data/PlayerData.h"
#include "data/ProtectedHeroes.h"
#include "data/TableWrapper.h"
#include "net/NetGameManager.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/UISound.h"
#include "ui/cells/UI_RoleHeadItem.h"
#include "ui/input/Tabs.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/stage/UI3D.h"
#include "ui/tips/Role1LevelInfoTip.h"
#include "ui/tips/TopTips.h"

// ---- Opening and closing
void UI_HeroCompoundPanel::OnAwake() {
    HOTFIX(OnAwake);
    m_needAnimation = false;
    BindButtons();
    BindSelection();
    SetCaptions({{m_Title, 1035}, {m_ComBtnText, 1035}, {m_SelectText, 1037}});
    usound = m_FastIntoBtn->node().GetOrAdd<UISound>();
    m_leftX = m_Left->LocalPos().x;
}

void UI_HeroCompoundPanel::BindButtons() {
    HOTFIX(BindButtons);
    m_SelectMaterialsOk->onClick.Subscribe(this, &UI_HeroCompoundPanel::SelectMaterialsOkClick);
    m_CancelBtn->onClick.Subscribe(this, &UI_HeroCompoundPanel::CancelBtnClick);
    m_FastIntoBtn->onClick.Subscribe(this, &UI_HeroCompoundPanel::SendComposeHeroMsg);
    m_HelpBtn->onClick.Subscribe(this, &UI_HeroCompoundPanel::HelpBtnOnClick);
    m_LookHeroInfoBtn->onClick.Subscribe(this, &UI_HeroCompoundPanel::LookHeroInfoOnClick);
    m_CloseBtn->onClick.Subscribe(this, &UI_HeroCompoundPanel::CloseUIForm);
    BindTabs(std::array{mRenleiTog, mBusiTog, mJixieTog, mYeshouTog, mTianshiTog, mEmoTog},
             {this, &UI_HeroCompoundPanel::ClickOnGroupTog});
}

void UI_HeroCompoundPanel::BindSelection() {
    HOTFIX(BindSelection);
    HeroSelection::composeTarget = {this, [this](int tabId) { return tabId == m_CurrentSelectTabid; }};
    HeroSelection::forCompose = {this, &UI_HeroCompoundPanel::IsPicked};
    for (int slot = 0; slot < SlotCount; ++slot)
        heroGrid[static_cast<std::size_t>(slot)]->OnHeroComNeedObj = {this, [this, slot] { GetHeroComNeedMaterials(slot); }};
}

void UI_HeroCompoundPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    Scenes::Active()->fog = false;
    m_Left->SetLocalX(550);
    Tween::LocalX(m_Left, m_leftX, 0.5).Ease(Ease::InOutBack);
    m_ps->SetActive(false);
    RefreshUI();
}

void UI_HeroCompoundPanel::OnClose() {
    HOTFIX(OnClose);
    Scenes::Active()->fog = true;
    m_pstween.Kill();
    m_ps->SetActive(false);
    ResetUI();  // otherwise other windows would still show this selection
    RefreshMainWindow(RefreshMain::HeroCompoundRedPoint);
    if (m_ui3D) m_ui3D->unloadAll();
}

void UI_HeroCompoundPanel::RefreshUI() {
    HOTFIX(RefreshUI);
    ResetUI();
    GetHeroCompoundList();
    GetCurrentRoleList();
    CheckCampRedPoint();
}

void UI_HeroCompoundPanel::ResetUI() {
    HOTFIX(ResetUI);
    m_CurrentSelectTabid = 0;
    m_chosen = {};
    m_LeftUIObj->SetActive(false);
    m_NeedMaterialsObj->SetActive(false);
}

void UI_HeroCompoundPanel::OnDisplay() {
    HOTFIX(OnDisplay);
    Scenes::Active()->fog = false;  // the hero window has turned it on again
    OnReconnect();
}

void UI_HeroCompoundPanel::OnReconnect() {  // some of the selected heroes may be gone or protected
    HOTFIX(OnReconnect);
    for (Guids& chosen : m_chosen) std::erase_if(chosen, IsGoneOrProtected);
    std::erase_if(m_picked, IsGoneOrProtected);
    m_HeroListView->Refresh();
    CheckCampRedPoint();
    if (!m_CurrentSelectTabid) return;
    ShowCounts();
    if (m_NeedMaterialsObj->Active()) ShowMaterials();
}

// ---- The hero to make
void UI_HeroCompoundPanel::GetHeroCompoundList() {
    HOTFIX(GetHeroCompoundList);
    if (m_CompoundRolesList.empty()) m_CompoundRolesList = ComposableHeroes();
}

void UI_HeroCompoundPanel::ClickOnGroupTog(int tab) {
    HOTFIX(ClickOnGroupTog, tab);
    mCurrentCampType = tab + 1;
    GetCurrentRoleList();
}

void UI_HeroCompoundPanel::GetCurrentRoleList() {
    HOTFIX(GetCurrentRoleList);
    m_ShowRolesList.clear();
    std::ranges::copy_if(m_CompoundRolesList, std::back_inserter(m_ShowRolesList),
                         [this](const auto& hero) { return hero->Group == mCurrentCampType; });
    m_HeroListView->InitCells<UI_RoleHeadItem>(static_cast<int>(m_ShowRolesList.size()), 4, "ItemLine",
                                               {this, &UI_HeroCompoundPanel::FillHero});
    m_HeroListView->MoveTo(0);
}

void UI_HeroCompoundPanel::FillHero(UI_RoleHeadItem& cell, int index) {
    HOTFIX(FillHero, cell, index);
    const int tabId = m_ShowRolesList.at(static_cast<std::size_t>(index))->ID;
    cell.SetHeroHead(tabId, 0);
    cell.OnSelectedHeroObj = {this, &UI_HeroCompoundPanel::SelectedHeroComOnClick};
    if (cell.m_RedPoint) cell.m_RedPoint->SetActive(CanCompose(tabId));
}

void UI_HeroCompoundPanel::CheckCampRedPoint() {
    HOTFIX(CheckCampRedPoint);
    for (std::size_t i = 0; i < m_CampRedPointList.size(); ++i) {
        const int camp = static_cast<int>(i) + 1;
        const auto canBeMade = [camp](const auto& hero) { return hero->Group == camp && CanCompose(hero->ID); };
        m_CampRedPointList[i]->SetActive(std::ranges::any_of(m_CompoundRolesList, canBeMade));
    }
}

void UI_HeroCompoundPanel::SelectedHeroComOnClick(int tabId) {
    HOTFIX(SelectedHeroComOnClick, tabId);
    ResetUI();
    m_CurrentSelectTabid = tabId;
    if (m_ui3D) m_ui3D->load(tabId, false);
    m_LeftUIObj->SetActive(true);
    m_HeroListView->Refresh();  // updates the selection mark
    SetCostHeadUI();
}

Ptr<const HeroFormulaData> UI_HeroCompoundPanel::Formula() const {
    HOTFIX(Formula);
    return TableWrapper<HeroFormulaData>::Instance->GetData(m_CurrentSelectTabid);
}

// ---- The slots for materials
// Returns what the formula requires in this slot, or null if it does not use the slot.
static const HeroFormulaData::NeedItemData* SlotOf(const Ptr<const HeroFormulaData>& formula, int slot) {
    const auto index = static_cast<std::size_t>(slot);
    return formula && index < formula->Formula.size() ? &formula->Formula[index] : nullptr;
}

void UI_HeroCompoundPanel::SetCostHeadUI() {
    HOTFIX(SetCostHeadUI);
    auto formula = Formula();
    for (int slot = 0; slot < SlotCount; ++slot)
        if (auto need = SlotOf(formula, slot)) heroGrid[static_cast<std::size_t>(slot)]->SetCostHeroHead(need->HeroId, need);
    CheckRedPoint();
}

void UI_HeroCompoundPanel::ShowCounts() {
    HOTFIX(ShowCounts);
    auto formula = Formula();
    for (std::size_t slot = 0; slot < SlotCount; ++slot)
        if (auto need = SlotOf(formula, static_cast<int>(slot)))
            heroGrid[slot]->SetNeedNum(*need, static_cast<int>(m_chosen[slot].size()));
    CheckRedPoint();
}

bool UI_HeroCompoundPanel::IsComplete() const {
    HOTFIX(IsComplete);
    auto formula = Formula();
    for (int slot = 0; slot < SlotCount; ++slot)
        if (auto need = SlotOf(formula, slot); need && std::ssize(m_chosen[static_cast<std::size_t>(slot)]) < need->Number)
            return false;
    return formula != nullptr;
}

void UI_HeroCompoundPanel::CheckRedPoint() {
    HOTFIX(CheckRedPoint);
    auto formula = Formula();
    SetGrey(m_FastIntoBtn->image, !IsComplete());
    for (int slot = 0; slot < SlotCount; ++slot) {
        auto need = SlotOf(formula, slot);
        if (!need) continue;
        const Guids fitting = FittingHeroes(slot);  // includes protected heroes
        const auto available = std::ranges::count_if(fitting, std::not_fn(IsGoneOrProtected));
        m_RedPointList[static_cast<std::size_t>(slot)]->SetActive(available >= need->Number);
    }
}

bool UI_HeroCompoundPanel::CheckChooseHero(int slot, std::int64_t guid) const {  // not chosen for another slot
    HOTFIX(CheckChooseHero, slot, guid);
    for (std::size_t other = 0; other < SlotCount; ++other)
        if (other != static_cast<std::size_t>(slot) && std::ranges::count(m_chosen[other], guid)) return false;
    return true;
}

UI_HeroCompoundPanel::Guids UI_HeroCompoundPanel::FittingHeroes(int slot) const {
    HOTFIX(FittingHeroes, slot);
    Guids fitting;
    auto formula = Formula();
    auto need = SlotOf(formula, slot);
    if (!need) return fitting;
    for (const auto& hero : Player().m_Roles)
        if (IsSuitableMaterial(*need, *hero) && CheckChooseHero(slot, hero->m_guid)) fitting.push_back(hero->m_guid);
    return fitting;
}

// ---- The list of a slot
void UI_HeroCompoundPanel::GetHeroComNeedMaterials(int slot) {
    HOTFIX(GetHeroComNeedMaterials, slot);
    m_CurrentFormulaIndex = slot;
    m_picked = m_chosen.at(static_cast<std::size_t>(slot));
    m_NeedMaterialsObj->SetActive(true);
    m_SelectTitle->text = Show(slot == Master ? 1144 : 1038);
    ShowMaterials();
    MatertialsHeroListView->MoveTo(0);
}

void UI_HeroCompoundPanel::ShowMaterials() {
    HOTFIX(ShowMaterials);
    m_NeedMatertialsList = FittingHeroes(m_CurrentFormulaIndex);
    const int count = static_cast<int>(m_NeedMatertialsList.size());
    MatertialsHeroListView->InitCells<UI_RoleHeadItem>(count, 4, "ItemLine", {this, &UI_HeroCompoundPanel::FillMaterial});
}

void UI_HeroCompoundPanel::FillMaterial(UI_RoleHeadItem& cell, int index) {
    HOTFIX(FillMaterial, cell, index);
    const std::int64_t guid = m_NeedMatertialsList.at(static_cast<std::size_t>(index));
    cell.SetHeroComHead(guid, m_CurrentFormulaIndex);
    cell.OnHeroComNeedObj = {this, [this, guid] { SelectMaterialsHero(guid); }};
}

bool UI_HeroCompoundPanel::IsPicked(std::int64_t guid) const {
    HOTFIX(IsPicked, guid);
    return std::ranges::count(m_picked, guid) > 0;
}

void UI_HeroCompoundPanel::SelectMaterialsHero(std::int64_t guid) {
    HOTFIX(SelectMaterialsHero, guid);
    auto hero = Player().GetRole(guid);
    auto formula = Formula();
    auto need = SlotOf(formula, m_CurrentFormulaIndex);
    if (!hero || !need) return;
    const int capacity = m_CurrentFormulaIndex == Master ? std::min(need->Number, 1) : need->Number;
    const bool wasPicked = std::erase(m_picked, guid) > 0;
    if (!wasPicked) {
        if (const int reason = ProtectionReason(*hero)) return TopTips::ShowTopTips(reason);
        if (std::ssize(m_picked) < capacity) m_picked.push_back(guid);
    }
    MatertialsHeroListView->Refresh();
}

void UI_HeroCompoundPanel::SelectMaterialsOkClick() {
    HOTFIX(SelectMaterialsOkClick);
    m_chosen.at(static_cast<std::size_t>(m_CurrentFormulaIndex)) = m_picked;
    m_NeedMaterialsObj->SetActive(false);
    ShowCounts();
}

void UI_HeroCompoundPanel::CancelBtnClick() {
    HOTFIX(CancelBtnClick);
    m_NeedMaterialsObj->SetActive(false);
}

// ---- Composing
void UI_HeroCompoundPanel::SendComposeHeroMsg() {
    HOTFIX(SendComposeHeroMsg);
    usound->PlaySound(Requested);
    if (!IsComplete()) return;
    m_requestedHero = m_CurrentSelectTabid;
    const auto& [master, attach, specify, random] = m_chosen;
    NetGameManager::sendmsg(GAME_MSG_ID::COMPOSEHERO, {{"tabId", m_CurrentSelectTabid},
                                                       {"masterId", master.empty() ? std::int64_t{0} : master.front()},
                                                       {"attachId", attach},
                                                       {"specifyId", specify},
                                                       {"randomId", random}});
}

// Without arguments: a hero was composed. With a hero's guid: that hero has changed or is gone.
void UI_HeroCompoundPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    if (!data.empty()) return OnReconnect();
    PlaySuccess();
    if (m_CurrentSelectTabid == m_requestedHero) RefreshUI();
    else OnReconnect();  // the player has selected another hero since
}

void UI_HeroCompoundPanel::PlaySuccess() {
    HOTFIX(PlaySuccess);
    if (auto model = m_ui3D ? m_ui3D->getModel() : Ref<Node>())
        if (auto actor = model->Get<Actor>()) actor->PlayAnimation("win");
    usound->PlaySound(Succeeded);
    m_ps->SetActive(true);
    m_pstween.Kill();
    m_pstween = Sequence(this).Wait(2).Call([this] { m_ps->SetActive(false); });
}

void UI_HeroCompoundPanel::HelpBtnOnClick() {
    HOTFIX(HelpBtnOnClick);
    UIManager::ShowUIForms(UIFormConst::HelpPanel, {9505});
}

void UI_HeroCompoundPanel::LookHeroInfoOnClick() {
    HOTFIX(LookHeroInfoOnClick);
    if (m_CurrentSelectTabid) Role1LevelInfoTip::SetTip(m_CurrentSelectTabid, 0, false, {});
}
