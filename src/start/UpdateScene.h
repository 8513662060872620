#pragma once
#include "loading/LoadManager.h"
#include "platform/scene/Component.h"

struct Image;
class UpdateDowload;

// The scene in which the client starts, and to which it returns. It brings a fresh client to its login; one that only
// changes the server or the language goes straight back into the game.
class UpdateScene : public Component {
    FIELDS(UpdateScene, Component, m_canvas, m_bg)
public:
    void Awake() override;
    void Start() override;

private:
    Routine Launch();
    Routine Begin();
    Routine AskToTryAgain(std::string problem);
    Routine ReturnToGame();
    Routine FreshStart();
    Routine ShowPlacard();
    Routine AskForNewPackage();
    Routine UpdateResources();
    Routine LoadTables();
    Routine RecheckResUpdate();
    Routine ShowLoginPanel();
    Ref<Node> Show(const Ref<Template>& window);

    Ref<Node> m_canvas;
    Ref<::Image> m_bg;
    bool m_changeserver = false;  // the manager is still there
    bool m_NeedRestart = false;  // what was downloaded changes what is running already
    Ref<Node> m_launch;  // shown until the login window is there
    Ref<Node> m_login;
    Ref<UpdateDowload> m_download;
};
