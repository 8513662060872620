#include "battle/hud/UI_PopupNumber.h"

#include "battle/Actor.h"
#include "battle/BattleReport.h"
#include "battle/BattleStage.h"
#include "battle/actor/PositionController.h"
#include "platform/base/Clock.h"
#include "platform/base/Random.h"
#include "platform/motion/Tween.h"
#include "platform/render/Camera.h"
#include "platform/ui/Canvas.h"

void UI_PopupNumber::init(Ref<Actor> actor, Ref<NodePool> popupNumberPool, PopupNumberType type) {
    HOTFIX(init, actor, popupNumberPool, type);
    _popupNumberPool = popupNumberPool;
    PlaceAbove(*actor);
    Vec3 from = node().LocalPos();
    float side = actor->PosId < BattleReport::FirstEnemy ? -1 : 1;
    switch (type) {
        case PopupNumberType::CritDamage: return AnimateCritical(from);
        case PopupNumberType::Cure: return AnimateHealing(from, actor->PosId);
        case PopupNumberType::Miss:
        case PopupNumberType::Block: return AnimateMiss(from + Vec3(-30 * side, -15, 0));
        case PopupNumberType::Buff: return AnimateBuff(from);
        default: return AnimateDamage(from, side);
    }
}

void UI_PopupNumber::PlaceAbove(Actor& actor) {
    HOTFIX(PlaceAbove, actor);
    Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    Vec3 body = actor.node().Pos() + Vec3(0, 0.5F * actor.PositionController->GetHeight(), 0);
    node().SetPos(actor.Stage->HudCamera->ToWorld(camera->ToScreen(body)));
}

double UI_PopupNumber::InRealTime(double seconds) {
    HOTFIX_STATIC(UI_PopupNumber, InRealTime, seconds);
    return seconds * std::max(1.0, static_cast<double>(Clock::scale));
}

// ---- Animations
void UI_PopupNumber::AnimateDamage(Vec3 from, float side) {
    HOTFIX(AnimateDamage, from, side);
    from += Vec3(side * static_cast<float>(Random::Int(0, 50)), Random::Int(0, 20), 0);
    node().SetLocalPos(from);
    Vec3 top = from + Vec3(50 * side, 20, 0);
    Vec3 end = top + Vec3(20 * side, -40, 0);
    Sequence(this)
        .Then(Tween::LocalMove(node(), top, InRealTime(0.3)).Ease(Ease::OutQuad))
        .Then(Tween::LocalMove(node(), end, InRealTime(0.6)).Ease(Ease::OutBounce))
        .Call([this] { Free(); });
}

void UI_PopupNumber::AnimateCritical(Vec3 from) {
    HOTFIX(AnimateCritical, from);
    node().SetLocalPos(from + Vec3(0, 25, 0));
    node().SetLocalScale(Vec3(0));
    Sequence(this).Then(Tween::Scale(node(), 1.6F, InRealTime(0.4)).Ease(Ease::OutBack)).Wait(InRealTime(0.4)).Call([this] {
        ScaleFree();
    });
}

void UI_PopupNumber::AnimateHealing(Vec3 from, int posId) {
    HOTFIX(AnimateHealing, from, posId);
    from.y += 60;
    if (posId >= 0 && posId < std::ssize(lastCure)) {
        Ref<UI_PopupNumber>& last = lastCure.at(static_cast<std::size_t>(posId));
        if (last && last != Ref<UI_PopupNumber>(this) && last->node().Active()) from.y = last->node().LocalPos().y + 30;
        last = this;
    }
    node().SetLocalPos(from);
    Sequence(this).Then(Tween::LocalMove(node(), from + Vec3(0, 50, 0), InRealTime(0.8))).Call([this] { Free(); });
}

void UI_PopupNumber::AnimateMiss(Vec3 from) {
    HOTFIX(AnimateMiss, from);
    node().SetLocalPos(from);
    Ref<GroupAlpha> group = node().GetOrAdd<GroupAlpha>();
    Sequence(this).Wait(InRealTime(0.4)).Then(Tween::Fade(group, 0, InRealTime(0.4))).Call([this] { FadeFree(); });
}

void UI_PopupNumber::AnimateBuff(Vec3 from) {
    HOTFIX(AnimateBuff, from);
    from.y += 100;
    node().SetLocalPos(from);
    Sequence(this)
        .Then(Tween::LocalMove(node(), from + Vec3(0, 60, 0), InRealTime(0.5)).Ease(Ease::Linear))
        .Wait(InRealTime(0.8))
        .Call([this] { Free(); });
}

// ---- Return to the pool, in the initial state
void UI_PopupNumber::Free() {
    HOTFIX(Free);
    auto mine = std::find(lastCure.begin(), lastCure.end(), Ref<UI_PopupNumber>(this));
    if (mine != lastCure.end()) *mine = {};
    _popupNumberPool->Return(node());
}

void UI_PopupNumber::FadeFree() {
    HOTFIX(FadeFree);
    node().GetOrAdd<GroupAlpha>()->alpha = 1;
    _popupNumberPool->Return(node());
}

void UI_PopupNumber::ScaleFree() {
    HOTFIX(ScaleFree);
    node().SetLocalScale(Vec3(1));
    _popupNumberPool->Return(node());
}
