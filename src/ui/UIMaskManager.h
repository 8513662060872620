#pragma once
#include "ui/UIBaseForm.h"

class Camera;

// The one mask below the topmost pop-up window, and the switch of the city's camera.
class UIMaskManager : public Component {
    FIELDS(UIMaskManager, Component, _maskBG, _goMaskPanel)
    OPTIONAL_FIELDS(UIMaskManager, _normal, _scene3D)
public:
    static Ref<UIMaskManager> GetInstance();
    void SetMaskWindow(Ref<UIBaseForm> goDisplayUIForms, UIFormLucenyType lucenyType);
    void CancelMaskWindow();
    void SetRPCamrea(bool ishow);
    static void ShowScene(bool ishow);  // SetRPCamrea, where there is a mask manager
    void OnClick();  // beside the window: some close by that

    void Awake() override;

private:
    Ref<RawImage> _maskBG;
    Ref<Node> _goMaskPanel;
    Ref<Camera> _normal, _scene3D;
    Ref<UIBaseForm> _current;
    bool _old_effect = false;
};
