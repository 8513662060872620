#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseElement.h"

struct GroupAlpha;
class UI3D;

enum class UIFormType { Normal, PopUp, Guid };  // full screen; over the windows below; the guide's overlay
enum class UIFormShowMode { Normal, Auto };  // Auto: a tap beside the window closes it
enum class UIFormLucenyType { Lucency, Translucence, ImPenetrable, Pentrate };  // Pentrate: no mask below it
enum class UIFixedType { Hide, Show, Keep };  // what a window does to the fixed layer

struct UIType {
    FIELDS(UIType, void, UIFormType, UIFormShowMode, UIFormLucencyType)
    ::UIFormType UIFormType = ::UIFormType::Normal;
    ::UIFormShowMode UIFormShowMode = ::UIFormShowMode::Normal;
    UIFormLucenyType UIFormLucencyType = UIFormLucenyType::ImPenetrable;
};

// The base of every window. The window manager opens, hides, shows again and closes it; a window class overrides the hooks.
class UIBaseForm : public UIBaseElement {
    FIELDS(UIBaseForm, UIBaseElement)
    OPTIONAL_FIELDS(UIBaseForm, m_needAnimation, m_needFixed, UIType, Id, m_inShowIndex, m_ui3D, openEvent, closeEvent, hideEvent,
                    showEvent, Params)
public:
    ::UIType UIType;  // set it in the constructor or in OnAwake
    int Id = 0;  // its UIFormConst
    int m_inShowIndex = -1;  // in the stack of shown windows
    bool m_needAnimation = true;  // a pop-up springs open
    UIFixedType m_needFixed = UIFixedType::Hide;
    Ref<UI3D> m_ui3D;  // its model stage, when it has one
    Event<> openEvent, closeEvent, hideEvent, showEvent;
    Args Params;  // of the last show

    bool IsActive() const;

    virtual void OnAwake() {}  // while its template is put together
    virtual void OnInitedData(const Args&) {}  // after each opening, with its arguments
    virtual void OnRefreshData(const Args&) {}  // while it is shown; the main window always
    virtual void OnUpdate() {}  // each frame while it is shown
    virtual void OnClose() {}
    virtual void OnHiding() {}
    virtual void OnDisplay() {}
    virtual void OnReconnect() {}
    virtual void OnAmounts() {}  // the player has other amounts of money or items now; what was chosen in the window stays
    virtual void OnAnimationComplete() {}

    void CloseUIForm();  // only the topmost window closes
    void CloseWhenOnTop();  // now, or once nothing lies on it any more
    std::string Show(int id);  // the text of that language id
    void RigisterButtonObjectEvent(std::string buttonName, Slot<> delHandle);
    void SetCampImageSprite(Ref<Image> image, std::string path, bool full) override;
    void SetGroupBg(Ref<Image> image, std::string path);

    // For the window manager.
    void Open(int index, bool animation);
    void Display();
    void Hiding();
    void Close();
    bool SetActiveByAlphaGroup(bool isActive);
    void SetAlphaGroup(Ref<GroupAlpha> group);
    void CreateAnimation();
    void HideWhenPreload();
    void InvokeOpen();

    void Awake() override;
    void Update() override;

private:
    bool _isActive = false;
    bool _leaves = false;  // as soon as it is on top
    Ref<GroupAlpha> _alphaGroup;
    TweenRef _tween;
};
DESCRIBED_ELSEWHERE(UIBaseForm)
