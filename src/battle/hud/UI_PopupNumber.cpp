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
        case PopupNumberType::CritDamage: return Pop(from);
        case PopupNumberType::Cure: return Rise(from, actor->PosId);
        case PopupNumberType::Miss:
        case PopupNumberType::Block: return Fade(from + Vec3(-30 * side, -15, 0));
        case PopupNumberType::Buff: return Announce(from);
        default: return Jump(from, side);
    }
}
void UI_PopupNumber::PlaceAbove(Actor& actor) {
    HOTFIX(PlaceAbove, actor);
    Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    Vec3 body = actor.node().Pos() + Vec3(0, 0.5F * actor.PositionController->GetHeight(), 0);
    node().SetPos(actor.Stage->HudCamera->ToWorld(camera->ToScreen(body)));
}

// Keeps the duration in real time when the fight is played faster, so that texts stay readable.
double UI_PopupNumber::Seen(double seconds) {
    HOTFIX_STATIC(UI_PopupNumber, Seen, seconds);
    return seconds * std::max(1.0, static_cast<double>(Clock::scale));
}

// ---- Animations
void UI_PopupNumber::Jump(Vec3 from, float side) {
    HOTFIX(Jump, from, side);
    from += Vec3(side * static_cast<float>(Random::Int(0, 50)), Random::Int(0, 20), 0);
    node().SetLocalPos(from);
    Vec3 top = from + Vec3(50 * side, 20, 0), end = top + Vec3(20 * side, -40, 0);
    Sequence(this)
        .Then(Tween::LocalMove(node(), top, Seen(0.3)).Ease(Ease::OutQuad))
        .Then(Tween::LocalMove(node(), end, Seen(0.6)).Ease(Ease::OutBounce))
        .Call([this] { Free(); });
}
void UI_PopupNumber::Pop(Vec3 from) {
    HOTFIX(Pop, from);
    node().SetLocalPos(from + Vec3(0, 25, 0));
    node().SetLocalScale(Vec3(0));
    Sequence(this).Then(Tween::Scale(node(), 1.6F, Seen(0.4)).Ease(Ease::OutBack)).Wait(Seen(0.4)).Call([this] { ScaleFree(); });
}
void UI_PopupNumber::Rise(Vec3 from, int posId) {
    HOTFIX(Rise, from, posId);
    from.y += 60;
    if (posId >= 0 && posId < std::ssize(lastCure)) {
        Ref<UI_PopupNumber>& last = lastCure.at(static_cast<std::size_t>(posId));
        if (last && last != Ref<UI_PopupNumber>(this) && last->node().Active()) from.y = last->node().LocalPos().y + 30;
        last = this;
    }
    node().SetLocalPos(from);
    Sequence(this).Then(Tween::LocalMove(node(), from + Vec3(0, 50, 0), Seen(0.8))).Call([this] { Free(); });
}
void UI_PopupNumber::Fade(Vec3 from) {
    HOTFIX(Fade, from);
    node().SetLocalPos(from);
    Ref<GroupAlpha> group = node().GetOrAdd<GroupAlpha>();
    Sequence(this).Wait(Seen(0.4)).Then(Tween::Fade(group, 0, Seen(0.4))).Call([this] { FadeFree(); });
}
void UI_PopupNumber::Announce(Vec3 from) {
    HOTFIX(Announce, from);
    from.y += 100;
    node().SetLocalPos(from);
    Sequence(this)
        .Then(Tween::LocalMove(node(), from + Vec3(0, 60, 0), Seen(0.5)).Ease(Ease::Linear))
        .Wait(Seen(0.8))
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
