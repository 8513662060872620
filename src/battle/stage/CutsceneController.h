#pragma once
#include "platform/scene/Component.h"

class Actor;
struct Cutscene;

// Plays the cutscene of an effect and reports its events to the skill. Destroys the effect at the end.
class CutsceneController : public Component {
    FIELDS(CutsceneController, Component)
    OPTIONAL_FIELDS(CutsceneController, SteamCode, Cutscene)
public:
    int SteamCode = -1;  // number of the skill's use that has created the effect
    Ref<::Cutscene> Cutscene;

    void onDeal(std::string value);  // called by the cutscene
    void Start() override;

private:
    Ref<Actor> _actor;
};
