#pragma once
#include "platform/base/Routine.h"
#include "platform/ui/Controls.h"

// The launch server's notice before the login. The launch goes on when the player has closed it, if the server lets it.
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

// Holds the launch until the player has closed it. While the server lets nobody in, it comes back and says why.
struct WaitForClosePlacard : Wait {
    bool Over() override;
};
