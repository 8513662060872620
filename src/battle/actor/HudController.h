#pragma once
#include "battle/actor/ActorController.h"

class BuffState;
class Camera;
class UI_ActorHud;

// Keeps the head display of an actor above its head.
class HudController : public IActorController {
    FIELDS(HudController, IActorController)
public:
    explicit HudController(::Actor& actor);

    Ref<Node> Hud;
    Ref<UI_ActorHud> UIActorHud;

    void UpdatePosition();
    void UpdateBuffIcon(const std::vector<Ref<BuffState>>& buffStateList);
    void SetSilence(bool isSilence);
    void SetVisible(bool isVisible);
    void Remove();  // the display, with its actor

private:
    float FindOffset(float ground) const;

    std::optional<Vec3> LastPos;
    std::optional<float> offsetY;  // above its shadow; found once
    Ref<Camera> m_MainCamera;
};
