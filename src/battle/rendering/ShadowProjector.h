#pragma once
#include "platform/render/Camera.h"
#include "platform/render/SceneEffects.h"

class BlurGenerator;

enum class ShadowType { Point, Projector };

// Draws the actors' shadows on the ground. In high quality, it renders the actors from the direction of the light and projects
// the result onto the ground. Otherwise each actor has a simple dark spot below it.
class ShadowProjector : public Component {
    FIELDS(ShadowProjector, Component)
    OPTIONAL_FIELDS(ShadowProjector, Type, shadowSize, blurTimes, blurOffset, blurMat, useBlur, LightDirect)
public:
    static inline Ref<ShadowProjector> Active;

    Event<ShadowType> ShadowTypeChangedHandler;
    ShadowType Type = ShadowType::Projector;
    float shadowSize = 1;  // resolution of the shadow texture, relative to the screen
    int blurTimes = 3;
    float blurOffset = 0;  // in 1/128 of the texture's size
    Ref<Material> blurMat;
    bool useBlur = false;
    Vec4 LightDirect{0};  // all 0: the direction of its node

    Vec4 GetLightDirect();
    void ShowShadow();
    void HideShadow();
    void InitShadowAlpha();  // sets the darkness that MapDesData defines for the battlefield
    void Check();  // applies a changed Type

    void Awake() override;
    void OnEnable() override;
    void Start() override;
    void Update() override;
    void OnDisable() override;

private:
    void RenderObjects();
    Ref<Camera> CreateLightSpaceCamera();
    Ref<RenderTexture> CreateShadowTexture();
    void UseBlur(BlurGenerator& blur);
    void InitCamera(Camera& camera);
    void Clear();

    Ref<Projector> m_Projector;
    ShadowType _type = ShadowType::Projector;  // the applied type
    Ref<Camera> currentCamera;
    Ref<RenderTexture> shadowTexture;
};

// Sets the ground's material for the current type of shadow.
class ShadowPlane : public Component {
    FIELDS(ShadowPlane, Component)
public:
    static inline Ref<ShadowPlane> Active;
    bool WaitForBattleResourceManager = true;  // cleared when all resources of the battle are loaded

    void SetMaterial(ShadowType shadowType);
    void Awake() override;
    void Start() override;

private:
    Routine WaitForMaterials();
};

// Hides the projected shadows while its node is active. The dark spots below the actors stay.
class UIShadowCtrl : public Component {
    FIELDS(UIShadowCtrl, Component)
    OPTIONAL_FIELDS(UIShadowCtrl, Sobj)
public:
    Ref<ShadowProjector> Sobj;
    void OnEnable() override;
    void OnDisable() override;
};
