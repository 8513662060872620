#pragma once
#include "loading/LoadManager.h"
#include "platform/scene/Component.h"

struct Image;
class UpdateDowload;

// The scene in which the client starts, and to which it returns. At the start it leads to the login. After a change of server or
// language it leads directly back into the game.
class UpdateScene : public Component {
    FIELDS(UpdateScene, Component, m_canvas, m_bg)
public:
    void Awake() override;
    void Start() override;

private:
    Routine Launch();
    Routine RunLaunch();
    Routine ShowErrorAndWait(std::string problem);
    Routine ReturnToGame();
    Routine FreshStart();
    Routine ShowPlacard();
    Routine ShowNewPackageDialog();
    Routine UpdateResources();
    Routine LoadTables();
    Routine RecheckResUpdate();
    Routine ShowLoginPanel();
    Ref<Node> Show(const Ref<Template>& window);

    Ref<Node> m_canvas;
    Ref<::Image> m_bg;
    bool m_changeserver = false;  // the GameManager still exists
    bool m_NeedRestart = false;  // the update has changed something that is already in use
    Ref<Node> m_launch;  // shown until the login window is available
    Ref<Node> m_login;
    Ref<UpdateDowload> m_download;
};
