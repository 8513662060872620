#include "battle/actor/HudController.h"

#include "battle/Actor.h"
#include "battle/BattleStage.h"
#include "battle/actor/PositionController.h"
#include "battle/hud/UI_ActorHud.h"
#include "platform/render/Camera.h"

static constexpr float kAboveHead = 0.7F;
static constexpr float kAboveMirroredHead = 1;

HudController::HudController(::Actor& actor) : IActorController(actor) { HOTFIX_CTOR(actor); }

void HudController::UpdatePosition() {
    HOTFIX(UpdatePosition);
    if (!Hud || !Actor->Stage || !Actor->Stage->HudCamera) return;
    if (!m_MainCamera) m_MainCamera = Camera::Main();
    if (!m_MainCamera) return;
    Ref<Node> shadow = Actor->PositionController->Shadow;
    Vec3 position = shadow ? shadow->Pos() : Actor->node().Pos();
    if (LastPos == position) return;
    LastPos = position;
    if (!offsetY) offsetY = FindOffset(position.y);
    Vec3 onScreen = m_MainCamera->ToScreen(position + Vec3(0, *offsetY, 0));
    Hud->SetPos(Actor->Stage->HudCamera->ToWorld(onScreen));
}

float HudController::FindOffset(float ground) const {
    HOTFIX(FindOffset, ground);
    Ref<Node> head = Actor->PositionController->GetBindPoint("Head");
    float top = head ? head->Pos().y : Actor->node().Pos().y + Actor->PositionController->GetHeight();
    const bool isMirrored = Actor->node().LocalScale().z < 0;
    return top - ground + (isMirrored ? kAboveMirroredHead : kAboveHead);
}

void HudController::SetVisible(bool isVisible) {
    HOTFIX(SetVisible, isVisible);
    if (Hud) Hud->SetActive(isVisible);
}

void HudController::Remove() {
    HOTFIX(Remove);
    if (Hud) Hud->Destroy();
}

void HudController::UpdateBuffIcon(const std::vector<Ref<BuffState>>& buffStateList) {
    HOTFIX(UpdateBuffIcon, buffStateList);
    if (UIActorHud && UIActorHud->UIBuffBar) UIActorHud->UIBuffBar->UpdateBuffIcon(buffStateList);
}

void HudController::SetSilence(bool isSilence) {
    HOTFIX(SetSilence, isSilence);
    if (UIActorHud) UIActorHud->SetSilence(isSilence);
}
