#pragma once
#include "platform/scene/Component.h"

class Actor;
struct Cutscene;

// On an effect that plays a cutscene, whose events its skill can wait for. It goes at the end.
class CutsceneController : public Component {
    FIELDS(CutsceneController, Component)
    OPTIONAL_FIELDS(CutsceneController, SteamCode, Cutscene)
public:
    int SteamCode = -1;  // of the playing that made it
    Ref<::Cutscene> Cutscene;

    void onDeal(std::string value);  // called by the cutscene
    void Start() override;

private:
    Ref<Actor> _actor;
};
