#pragma once
#include "platform/base/Routine.h"
#include "platform/ui/Controls.h"

// Shows the launch server's notice before the login.
class UI_PlacardPanel : public Component {
    FIELDS(UI_PlacardPanel, Component, m_Title, m_Content, m_OkBtn)
public:
    static inline Ref<UI_PlacardPanel> Active;

    void ShowPlacardInfo();
    void OkClick();

    void Awake() override;
    void Start() override;

private:
    Ref<Text> m_Title, m_Content;
    Ref<Button> m_OkBtn;
};

// Pauses the launch until the player has closed the notice. If the server does not let players in, the notice always reopens.
struct WaitForClosePlacard : Wait {
    bool Check() override;
};
