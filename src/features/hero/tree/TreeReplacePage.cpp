#include "features/hero/tree/TreeReplacePage.h"

#include <tuple>

#include "core/GameManager.h"
#include "core/Global.h"
#include "core/TextOrDefault.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/ProtectedHeroes.h"
#include "data/TableWrapper.h"
#include "net/NetGameManager.h"
#include "platform/motion/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/Captions.h"
#include "ui/cells/UI_RoleHeadItem.h"
#include "ui/input/SpinWithMouse.h"
#include "ui/input/UIEventTrigger.h"
#include "ui/stage/UI3D.h"
#include "ui/tips/Role1LevelInfoTip.h"
#include "ui/tips/TopTips.h"

// ---- Opening
void TreeReplacePage::Awake() {
    HOTFIX(Awake);
    m_SelectBtn->onClick.Subscribe(this, &TreeReplacePage::ShowHeroList);
    UIEventTrigger::Get(m_SelectBtn->node())->onDrag = {this, &TreeReplacePage::SpinHero};
    m_ChooseBtn->onClick.Subscribe(this, &TreeReplacePage::ChooseBtnClick);
    m_ReplaceBtn->onClick.Subscribe(this, &TreeReplacePage::ReplaceBtnClick);
    m_CancelBtn->onClick.Subscribe(this, &TreeReplacePage::CancelBtnClick);
    m_SaveBtn->onClick.Subscribe(this, &TreeReplacePage::SaveBtnClick);
    m_LookHeroBtn->onClick.Subscribe(this, &TreeReplacePage::LookHeroInfoOnClick);
    SetCaptions({{m_CancelText, 5096}, {m_SaveText, 5286}, {m_ReplaceText, 1167}});
    BindFilter();
    for (const auto& mark : {m_wenhao, m_wenhao1})
        Tween::Scale(mark, 1.1F, 0.7).Ease(Ease::InOutQuad).Loops(-1, Loop::BackAndForth);
}

void TreeReplacePage::BindFilter() {
    HOTFIX(BindFilter);
    int camp = 0;
    for (const auto& toggle : {mRenleiTog, mBusiTog, mJixieTog, mYeshouTog}) {
        ++camp;
        toggle->onChange.Subscribe(this, [this, camp](bool on) {
            EventSystem::IgnoreSecondTap();  // a double tap would turn the filter off again
            mCurrentCampType = on ? camp : 0;
            GetCurrentRoleList();
        });
    }
}

void TreeReplacePage::Open() {
    HOTFIX(Open);
    Reset();
    HideLists();
}

void TreeReplacePage::Reset() {  // no hero selected, none offered
    HOTFIX(Reset);
    m_CurrentHeroGuid = 0;
    GetTabID = 0;
    if (m_ui3D) m_ui3D->unloadAll();
    SetBtnShow(true);
    m_ShowObj->SetActive(false);
    m_wenhao1->SetActive(true);
    m_wenhao->SetActive(false);
    m_blessing->text = "0";
}

void TreeReplacePage::HideLists() {
    HOTFIX(HideLists);
    m_SelectHeroListObj->SetActive(false);
    m_ChooseObj->SetActive(false);
    for (const auto& toggle : {mRenleiTog, mBusiTog, mJixieTog, mYeshouTog}) toggle->SetOn(false);
}

void TreeReplacePage::SetBtnShow(bool replace) {
    HOTFIX(SetBtnShow, replace);
    for (const auto& button : {m_ReplaceBtn, m_SelectBtn}) button->SetActive(replace);
    for (const auto& button : {m_CancelBtn, m_SaveBtn, m_LookHeroBtn}) button->SetActive(!replace);
    m_wenhao->SetActive(replace);
}

// ---- The hero to replace
void TreeReplacePage::ShowHeroList() {
    HOTFIX(ShowHeroList);
    EventSystem::IgnoreSecondTap();  // a double tap would close the list again
    if (m_SelectHeroListObj->Active()) return HideLists();
    m_SelectHeroListObj->SetActive(true);
    GetCurrentRoleList();
}

void TreeReplacePage::ChooseBtnClick() {
    HOTFIX(ChooseBtnClick);
    EventSystem::IgnoreSecondTap();  // a double tap would hide the filter again
    m_ChooseObj->SetActive(!m_ChooseObj->Active());
}

void TreeReplacePage::GetCurrentRoleList() {
    HOTFIX(GetCurrentRoleList);
    m_ShowRolesList.clear();
    std::ranges::copy_if(Player().m_Roles, std::back_inserter(m_ShowRolesList), [this](const Shared<S_Role>& hero) {
        const int camp = hero->m_heroData->Group;
        const int star = hero->m_heroData->Star;
        const bool isReplaceable = camp >= 1 && camp <= 4 && (star == 4 || star == 5);
        return isReplaceable && (mCurrentCampType == 0 || camp == mCurrentCampType);
    });
    std::ranges::sort(m_ShowRolesList, std::greater(), [](const Shared<S_Role>& hero) {
        return std::tuple(hero->m_heroData->Star, hero->m_roleLevel, hero->m_heroData->ID);
    });
    m_HeroLoopListView->InitCells<UI_RoleHeadItem>(static_cast<int>(m_ShowRolesList.size()), 1, "ItemLine",
                                                   {this, &TreeReplacePage::FillHero});
    m_HeroLoopListView->MoveTo(0);
}

void TreeReplacePage::FillHero(UI_RoleHeadItem& cell, int index) {
    HOTFIX(FillHero, cell, index);
    cell.SetItemUI(m_ShowRolesList.at(static_cast<std::size_t>(index)), enumHeroHeadType::Replacement);
    cell.OnSelectedItemObj = {this, &TreeReplacePage::HeroItemOnClick};
}

void TreeReplacePage::HeroItemOnClick(const Shared<S_Role>& hero) {
    HOTFIX(HeroItemOnClick, hero);
    if (const int reason = ProtectionReason(*hero)) return TopTips::ShowTopTips(reason);
    SelectHero(*hero);
}

void TreeReplacePage::SelectHero(const S_Role& hero) {
    HOTFIX(SelectHero, hero);
    m_CurrentHeroGuid = hero.m_guid;
    HideLists();
    ShowSelectHeroInfo(hero);
}

static int PriceOfOffer(int stars) {
    if (stars == 4) return GameConfigData::blessingcost4;
    return stars == 5 ? GameConfigData::blessingcost5 : 0;
}

void TreeReplacePage::ShowSelectHeroInfo(const S_Role& hero) {
    HOTFIX(ShowSelectHeroInfo, hero);
    const HeroData& kind = *hero.m_heroData;
    if (m_ui3D) m_ui3D->load(hero.m_tabId, m_leftModel, false);
    for (const auto& camp : {m_ReplaceHeroGroup, m_GetHeroGroup}) SetGroupIcon(camp, kind.Group);
    for (const auto& level : {m_ReplaceHeroLvl, m_GetHeroLvl}) level->text = std::to_string(hero.m_roleLevel);
    for (const auto& stars : {m_ReplaceYellowStars, m_GetYellowStars})
        for (std::size_t i = 0; i < stars.size(); ++i) stars[i]->SetEnabled(static_cast<int>(i) < kind.Star);
    m_ReplaceHeroName->text = Global::TextOf(kind.Name);
    m_GetHeroName->text = "???";
    m_blessing->text = std::to_string(PriceOfOffer(kind.Star));
    m_ShowObj->SetActive(true);
    m_wenhao1->SetActive(false);
    SetBtnShow(true);
}

void TreeReplacePage::SpinHero(PointerData& data) {
    HOTFIX(SpinHero, data);
    auto model = m_ui3D ? m_ui3D->getModel(m_leftModel) : Ref<Node>();
    if (auto spin = model ? model->Get<SpinWithMouse>() : Ref<SpinWithMouse>()) spin->OnDrag(data);
}

// ---- The offer
void TreeReplacePage::ReplaceBtnClick() {
    HOTFIX(ReplaceBtnClick);
    if (!Player().GetRole(m_CurrentHeroGuid)) return TopTips::ShowTopTips(TextOrDefault(2099029, "请先选择要替换的神将"));
    m_requestedHero = m_CurrentHeroGuid;
    NetGameManager::sendmsg(GAME_MSG_ID::HEROREPLACE, {{"heroId", m_requestedHero}});
}

void TreeReplacePage::ShowGetHero(int tabId) {
    HOTFIX(ShowGetHero, tabId);
    auto kind = TableWrapper<HeroData>::Instance->GetData(tabId);
    auto requested = Player().GetRole(std::exchange(m_requestedHero, 0));
    if (kind && requested && requested->m_guid != m_CurrentHeroGuid)
        SelectHero(*requested);  // selects the hero of the paid offer again
    if (!kind || m_CurrentHeroGuid == 0) return;
    HideLists();  // no other hero can be selected now
    GetTabID = tabId;
    if (m_ui3D) m_ui3D->load(tabId, m_rightModel, false);
    m_GetHeroName->text = Global::TextOf(kind->Name);
    SetBtnShow(false);
}

void TreeReplacePage::ClearOffer() {
    HOTFIX(ClearOffer);
    GetTabID = 0;
    if (m_ui3D) m_ui3D->unload(m_rightModel);
    m_GetHeroName->text = "???";
    SetBtnShow(true);
}

void TreeReplacePage::CancelBtnClick() {
    HOTFIX(CancelBtnClick);
    ClearOffer();
}

void TreeReplacePage::SaveBtnClick() {
    HOTFIX(SaveBtnClick);
    if (NetGameManager::HasPendingRequest(GAME_MSG_ID::REPLACESAVE)) return;  // the server would refuse a second request
    NetGameManager::sendmsg(GAME_MSG_ID::REPLACESAVE, {{"heroId", m_CurrentHeroGuid}, {"tabId", GetTabID}});
}

void TreeReplacePage::OnSaved() {
    HOTFIX(OnSaved);
    Reset();
    HideLists();
}

void TreeReplacePage::OnReconnected() {
    HOTFIX(OnReconnected);
    auto hero = Player().GetRole(m_CurrentHeroGuid);
    const bool saved = hero && hero->m_tabId == GetTabID;  // accepted, but the response was lost
    if (m_CurrentHeroGuid != 0 && (!hero || saved)) Reset();
    if (m_SelectHeroListObj->Active()) GetCurrentRoleList();
}

void TreeReplacePage::LookHeroInfoOnClick() {
    HOTFIX(LookHeroInfoOnClick);
    if (GetTabID) Role1LevelInfoTip::SetTip(GetTabID, 0, false, {});
}
