#pragma once
#include "platform/render/Camera.h"
#include "platform/render/SceneEffects.h"

class BlurGenerator;

enum class ShadowType { Point, Projector };

// The actors' shadows on the ground. In high quality it looks at them from the light and throws what it sees onto the
// ground; otherwise each actor shows a blob of its own.
class ShadowProjector : public Component {
    FIELDS(ShadowProjector, Component)
    OPTIONAL_FIELDS(ShadowProjector, Type, shadowSize, blurTimes, blurOffset, blurMat, useBlur, LightDirect)
public:
    static inline Ref<ShadowProjector> Active;

    Event<ShadowType> ShadowTypeChangedHandler;
    ShadowType Type = ShadowType::Projector;
    float shadowSize = 1;  // of the screen
    int blurTimes = 3;
    float blurOffset = 0;
    Ref<Material> blurMat;
    bool useBlur = false;
    Vec4 LightDirect{0};  // all 0: the way that it looks

    Vec4 GetLightDirect();
    void ShowShadow(), HideShadow();
    void InitShadowAlpha();  // as dark as the battlefield (MapDesData) wants them
    void Check();  // brings a changed Type into force

    void Awake() override;
    void OnEnable() override;
    void Start() override;
    void Update() override;
    void OnDisable() override;

private:
    void RenderObjects();
    Ref<Camera> CreateLightSpaceCamera();
    void UseBlur(BlurGenerator& blur);
    void InitCamera(Camera& camera);
    void Clear();

    Ref<Projector> m_Projector;
    ShadowType _type = ShadowType::Projector;  // in force
    Ref<Camera> currentCamera;
    Ref<RenderTexture> shadowTexture;
};

// Gives the ground the material for the kind of shadow.
class ShadowPlane : public Component {
    FIELDS(ShadowPlane, Component)
public:
    static inline Ref<ShadowPlane> Active;
    bool WaitForBattleResourceManager = true;  // cleared when all that the battle needs is loaded

    void SetMaterial(ShadowType shadowType);
    void Awake() override;
    void Start() override;

private:
    Routine WaitForMaterials();
};

// No shadows on the ground while this is shown.
class UIShadowCtrl : public Component {
    FIELDS(UIShadowCtrl, Component)
    OPTIONAL_FIELDS(UIShadowCtrl, Sobj)
public:
    Ref<ShadowProjector> Sobj;
    void OnEnable() override;
    void OnDisable() override;
};
