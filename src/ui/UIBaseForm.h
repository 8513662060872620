#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseElement.h"

struct GroupAlpha;
class UI3D;

enum class UIFormType {
    Normal,  // full screen
    PopUp,  // above other windows, which stay visible
    Guid  // part of the guide
};

enum class UIFormShowMode {
    Normal,
    Auto  // closed by a tap outside the window
};

// The mask behind a pop-up. The first three values have the same effect.
enum class UIFormLucenyType {
    Lucency,
    Translucence,
    ImPenetrable,
    Pentrate  // no mask
};

enum class UIFixedType { Hide, Show, Keep };  // effect on the fixed layer, which shows the player's money

// How a window is shown.
struct UIType {
    FIELDS(UIType, void, UIFormType, UIFormShowMode, UIFormLucencyType)
    ::UIFormType UIFormType = ::UIFormType::Normal;
    ::UIFormShowMode UIFormShowMode = ::UIFormShowMode::Normal;
    UIFormLucenyType UIFormLucencyType = UIFormLucenyType::ImPenetrable;
};

// The base of all windows. UIManager opens, hides, shows and closes them; window classes override the hooks below.
class UIBaseForm : public UIBaseElement {
    FIELDS(UIBaseForm, UIBaseElement)
    OPTIONAL_FIELDS(UIBaseForm, m_needAnimation, m_needFixed, UIType, Id, m_inShowIndex, m_ui3D, openEvent, closeEvent, hideEvent,
                    showEvent, Params)
public:
    ::UIType UIType;  // set it in the constructor or in OnAwake
    int Id = 0;  // value of UIFormConst
    int m_inShowIndex = -1;  // index in UIManager's stack, even while other windows hide it; −1 if it is closed
    bool m_needAnimation = true;  // pop-ups only: scales the window up when it opens
    UIFixedType m_needFixed = UIFixedType::Hide;
    Ref<UI3D> m_ui3D;  // stage for the window's 3D models, if it has any
    Event<> openEvent, closeEvent, hideEvent, showEvent;
    Args Params;  // arguments of the last opening

    bool IsActive() const;

    virtual void OnAwake() {}  // called once, when the window is created from its template
    virtual void OnInitedData(const Args&) {}  // called when the window opens, and again after a change of the scene
    virtual void OnRefreshData(const Args&) {}  // called by RefreshUIForms while the window is visible; the main window always
    virtual void OnUpdate() {}  // called every frame while the window is visible
    virtual void OnClose() {}
    virtual void OnHiding() {}
    virtual void OnDisplay() {}
    virtual void OnReconnect() {}
    virtual void OnInventoryChanged() {}  // the player's money or items have changed; the selection in the window must be kept
    virtual void OnAnimationComplete() {}

    void CloseUIForm();  // no-op unless the window is topmost
    void CloseWhenOnTop();  // closes the window now, or as soon as it is topmost
    std::string Show(int id);  // returns the text with this language id
    void RigisterButtonObjectEvent(std::string buttonName, Slot<> delHandle);  // for clicks on the descendant with this name
    void SetCampImageSprite(Ref<Image> image, std::string path, bool full) override;
    void SetGroupBg(Ref<Image> image, std::string path);

    // Called by UIManager.
    void Open(int index, bool animation);
    void Display();
    void Hiding();
    void Close();
    // Shows or hides the window. Returns false if it was in that state already. Updates the fixed layer in both cases.
    bool SetActiveByAlphaGroup(bool isActive);
    void SetAlphaGroup(Ref<GroupAlpha> group);
    void CreateAnimation();
    void HideWhenPreload();
    void InvokeOpen();

    void Awake() override;
    void Update() override;

private:
    bool _isActive = false;
    bool _closePending = false;  // closes as soon as the window is topmost
    Ref<GroupAlpha> _alphaGroup;
    TweenRef _tween;
};
DESCRIBED_ELSEWHERE(UIBaseForm)
