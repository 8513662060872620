#pragma once
#include "battle/actor/ActorController.h"

class BuffState;
class Camera;
class UI_ActorHud;

// Positions an actor's head display above its head.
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
    void Remove();  // destroys the display

private:
    float FindOffset(float ground) const;

    std::optional<Vec3> LastPos;
    std::optional<float> offsetY;  // height above the actor's shadow, determined once
    Ref<Camera> m_MainCamera;
};
