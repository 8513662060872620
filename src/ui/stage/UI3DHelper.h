#pragma once
#include "platform/scene/Node.h"

class Camera;
struct Light;
struct Bloom;
class UI3D;

// Holds the 3D models of all windows: two root nodes, two groups of lights, and the bloom effect of their camera.
class UI3DHelper : public Component {
    FIELDS(UI3DHelper, Component, m_transNormal3D, m_transPopUp3D)
    OPTIONAL_FIELDS(UI3DHelper, ui_mlight, mb_mlight, ui_lightRoot, mb_lightRoot, m_NormalCamera)
public:
    static Ref<UI3DHelper> GetInstance();
    static bool SetPostEffect(bool enable);  // switches the bloom, in high quality only; returns whether it was on before
    void Init(Ref<UI3D> ui);  // creates the node that holds a window's models
    void Show(Ref<UI3D> ui);
    void Hide(Ref<UI3D> ui);
    void ShadowEnable(bool flag);  // despite its name, switches all lights except the main ones
    void ChangeLight(bool battle);

    Ref<Node> m_transNormal3D, m_transPopUp3D;
    Ref<Node> ui_lightRoot, mb_lightRoot;  // the lights of windows, and those of the preview battle
    Ref<Light> ui_mlight, mb_mlight;  // the main light of each group
    Ref<Camera> m_NormalCamera;
    Vec3 scale{1};

    void Awake() override;

private:
    Ref<Bloom> m_bloom;
};
