#include "features/formation/FormationCells.h"

#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/SkillTables.h"
#include "features/formation/FormationTeam.h"
#include "features/formation/FormationWindow.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Slider.h"
#include "ui/cells/UI_HeroHeadGridItem.h"

// ---- What it shows
void UI_FormationCell::Awake() {
    HOTFIX(Awake);
    mHeroHead->OnSelectedItem = {this, &UI_FormationCell::Tap};
}
void UI_FormationCell::InitCell() {
    HOTFIX(InitCell);
    Shared<S_Role> role = GameManager::PlayerData()->GetRole(mPanel->CurFormationList.at(static_cast<std::size_t>(mCellIndex)));
    mHeroHead->SetHide(bool(role));
    if (role) mHeroHead->SetItemUI(role);
    mHpSlider->SetActive(mPanel->mShowHp());
    mHpSlider->SetValue(role ? HealthLeft(role->m_guid) : 0);
}
float HealthLeft(std::int64_t guid) {
    const std::map<std::int64_t, int>& percents = GameManager::PlayerData()->mExpeditionInfo.mExpeditonHpPresentInfos;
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

// ---- What the player does to it
void UI_FormationCell::Tap() {
    HOTFIX(Tap);
    mPanel->LeaveFormation(mCellIndex);
}
bool UI_FormationCell::Takes(Pointer::Kind kind) const {
    HOTFIX(Takes, kind);
    return kind == Pointer::BeginDrag || kind == Pointer::Drag || kind == Pointer::EndDrag || kind == Pointer::Drop;
}
void UI_FormationCell::OnPointer(Pointer::Kind kind, PointerData& data) {
    HOTFIX(OnPointer, kind, data);
    if (kind == Pointer::BeginDrag && mPanel->BeginDrag(data.id, mCellIndex)) mHeroHead->SetHide(false);
    if (kind == Pointer::BeginDrag || kind == Pointer::Drag) FollowPointer(data);
    if (kind == Pointer::Drop) mPanel->Drop(data.id, mCellIndex);
    if (kind == Pointer::EndDrag) mPanel->EndDrag(data.id);
}
void UI_FormationCell::FollowPointer(const PointerData& data) {
    HOTFIX(FollowPointer, data);
    if (auto place = mPanel->layout().ToPlane(data.at, Canvas::Of(node())->camera)) mPanel->Drag(data.id, *place);
}

// ---- The pet
void UI_FormationPetCell::SetPetHead(int petTabId) {
    HOTFIX(SetPetHead, petTabId);
    auto pet = TableWrapper<PetBaseData>::Instance->GetData(petTabId);
    mSelfObj->SetActive(bool(pet));
    mBattlePanel->SetCellsParticles(pet ? pet->EffectsBox : "null");
    if (pet) SetImageSprite(mHeadIcon, pet->PetCard2, {this, [image = mHeadIcon] { image->NativeSize(); }}, false);
}
