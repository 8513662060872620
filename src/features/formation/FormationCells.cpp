#include "features/formation/FormationCells.h"

#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/SkillTables.h"
#include "features/formation/FormationTeam.h"
#include "features/formation/FormationWindow.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Slider.h"

// ---- A position
void UI_FormationCell::InitCell() {
    HOTFIX(InitCell);
    UI_TeamPosition::InitCell();
    mHpSlider->SetActive(UI_FormationPanel::mInstance->mShowHp());
    Shared<S_Role> role = Player().GetRole(mPanel->CurFormationList.at(static_cast<std::size_t>(mCellIndex)));
    mHpSlider->SetValue(role ? HealthLeft(role->m_guid) : 0);
}

float HealthLeft(std::int64_t guid) {
    const std::map<std::int64_t, int>& percents = Player().mExpeditionInfo.mExpeditonHpPresentInfos;
    auto found = percents.find(guid);
    return found == percents.end() ? 1 : static_cast<float>(found->second) / 100;
}

void UI_FormationCell::SetPetTx(Ref<Node> effect) {
    HOTFIX(SetPetTx, effect);
    if (!effect) return;
    mTxRoot->DestroyChildren();
    effect->SetParent(mTxRoot);
    effect->ResetLocal();
    effect->SetActive(true);
}

// ---- The pet
void UI_FormationPetCell::SetPetHead(int petTabId) {
    HOTFIX(SetPetHead, petTabId);
    auto pet = TableWrapper<PetBaseData>::Instance->GetData(petTabId);
    mSelfObj->SetActive(bool(pet));
    mBattlePanel->SetCellsParticles(pet ? pet->EffectsBox : "null");
    if (pet) SetImageSprite(mHeadIcon, pet->PetCard2, {this, [image = mHeadIcon] { image->NativeSize(); }}, false);
}
