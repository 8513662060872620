#pragma once
#include "ui/UIBaseForm.h"

class Camera;

// Manages the mask behind the topmost pop-up window, and switches the city's camera on and off.
class UIMaskManager : public Component {
    FIELDS(UIMaskManager, Component, _maskBG, _goMaskPanel)
    OPTIONAL_FIELDS(UIMaskManager, _normal, _scene3D)
public:
    static Ref<UIMaskManager> GetInstance();
    void SetMaskWindow(Ref<UIBaseForm> goDisplayUIForms, UIFormLucenyType lucenyType);
    void CancelMaskWindow();
    void SetRPCamrea(bool ishow);  // switches the city's camera on or off
    static void ShowScene(bool ishow);  // the same; no-op without a mask manager
    void OnClick();  // tap outside the window: closes it if its UIFormShowMode is Auto

    void Awake() override;

private:
    Ref<RawImage> _maskBG;
    Ref<Node> _goMaskPanel;
    Ref<Camera> _normal, _scene3D;
    Ref<UIBaseForm> _current;
    bool _old_effect = false;
};
