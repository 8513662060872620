#include "features/hero/tree/TreeSummonPage.h"

#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "features/hero/HeroGains.h"
#include "net/NetGameManager.h"
#include "platform/motion/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/Captions.h"
#include "ui/UISound.h"
#include "ui/carousel/Ellipse.h"
#include "ui/cells/RewardCells.h"

namespace {
enum Sound { Requested, Succeeded };
}  // namespace

void TreeSummonPage::Awake() {
    HOTFIX(Awake);
    m_SummonBtn->onClick.Subscribe(this, &TreeSummonPage::SummonBtnClick);
    m_SummonTenBtn->onClick.Subscribe(this, &TreeSummonPage::SummonTenBtnClick);
    m_GetItemOKBtn->onClick.Subscribe(this, &TreeSummonPage::GetItemOk);
    SetCaptions({{m_SummonText1, 5271}, {m_SummonText2, 1166}, {m_GetItemText, 1138}});
    m_summonball->text = "1";
    m_summonTenball->text = "10";
    usound = m_SummonBtn->node().GetOrAdd<UISound>();
}

void TreeSummonPage::Open() {
    HOTFIX(Open);
    m_Ellipse->OpenEvent();
    GetItemOk();
    SetCostNum();
}

void TreeSummonPage::Close() {
    HOTFIX(Close);
    m_Ellipse->CloseEvent();
}

void TreeSummonPage::SetCostNum() {
    HOTFIX(SetCostNum);
    constexpr int kOrb = 10, kBlessing = 11;
    m_Cost1->text = std::to_string(Player().GetItemCount(kOrb));
    m_Cost2->text = std::to_string(Player().GetItemCount(kBlessing));
}

// ---- Summoning
void TreeSummonPage::SummonBtnClick() {
    HOTFIX(SummonBtnClick);
    SendHeroSummon(1);
}

void TreeSummonPage::SummonTenBtnClick() {
    HOTFIX(SummonTenBtnClick);
    SendHeroSummon(10);
}

void TreeSummonPage::SendHeroSummon(int count) {
    HOTFIX(SendHeroSummon, count);
    if (m_Ellipse->IsTurning()) return;  // the front camp is not decided yet
    if (NetGameManager::HasPendingRequest(GAME_MSG_ID::HEROSUMMON)) return;  // the previous result has to be shown first
    m_count = count;
    NetGameManager::sendmsg(GAME_MSG_ID::HEROSUMMON, {{"group", m_Ellipse->FrontCamp()}, {"count", count}});
    usound->PlaySound(Requested);
}

void TreeSummonPage::PlaySuccessSound() {
    HOTFIX(PlaySuccessSound);
    usound->PlaySound(Succeeded);
}

// ---- The result
void TreeSummonPage::ShowGetItemUI() {
    HOTFIX(ShowGetItemUI);
    m_GetItemObj->SetActive(true);
    m_GetItemObj->SetLocalScale(Vec3(0.5F));
    Tween::Scale(m_GetItemObj, 1, 0.3).Ease(Ease::OutBack);
    m_TwoItemObj->SetActive(m_count == 1);
    m_TenItemObj->SetActive(m_count == 10);
    const auto& [ids, amounts] = HeroSummon::m_itemlist;
    if (m_count == 1) ShowRewards(m_CenterItem, ids, amounts);
    if (m_count == 10) ShowRewards(m_AwardItemList, ids, amounts);
}

void TreeSummonPage::GetItemOk() {
    HOTFIX(GetItemOk);
    m_GetItemObj->SetActive(false);
}
