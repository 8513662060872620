#pragma once
#include <set>

#include "ui/UIBaseForm.h"
#include "ui/UIFormConst.h"

struct CanvasScaler;
struct EventSystem;

struct UIJumpParams {  // a window to open, and its arguments
    FIELDS(UIJumpParams, void, id, data)
    int id = 0;
    Args data;
    static UIJumpParams create(UIFormConst id, Args data) { return {static_cast<int>(id), std::move(data)}; }
    static UIJumpParams create(int id, Args data) { return {id, std::move(data)}; }
};

// Loads the objects of the city's scene before the main window is shown.
struct MainSceneLoader : Component {
    virtual Routine StartLoadItem() = 0;
};

// Opens, refreshes and closes windows by their id.
//
// Shown windows form a stack. A Normal window hides those below it, down to the next Normal one. A PopUp window leaves them
// visible behind a mask. Closed windows stay loaded until there are too many. A jump opens several windows on top of the stack;
// closing the last of them closes them all and shows the previous windows again.
class UIManager : public Component {
    FIELDS(UIManager, Component, m_transCanvas, m_transNormal, m_transPopUp, m_transGuid, m_transFixed)
    OPTIONAL_FIELDS(UIManager, m_es)
public:
    static Ref<UIManager> GetInstance();
    // Opens the window on top of the others. No-op if it is open already, visible or not.
    static void ShowUIForms(UIFormConst id, Args data = {}) { ShowUIForms(static_cast<int>(id), std::move(data)); }
    static void ShowUIForms(int id, Args data = {});
    // Calls the window's OnRefreshData. No-op if it is not visible, except for the main window.
    static void RefreshUIForms(UIFormConst id, Args data = {}) { RefreshUIForms(static_cast<int>(id), std::move(data)); }
    static void RefreshUIForms(int id, Args data = {});
    // Closes the window. No-op if it is not topmost, unlike CloseWhenOnTop.
    static void CloseUIForms(UIFormConst id) { CloseUIForms(static_cast<int>(id)); }
    static void CloseUIForms(int id);
    static void CloseUIForms(Ref<UIBaseForm> form);
    static void NotifyInventoryChanged();  // calls OnInventoryChanged on all visible windows and the main window
    static void CloseWhenOnTop(UIFormConst id);  // closes the window now, or as soon as it is topmost
    static bool isUIActive(UIFormConst id) { return isUIActive(static_cast<int>(id)); }
    static bool isUIActive(int id);
    static bool IsOnTop(UIFormConst id);  // true if no other window covers it
    static bool IsPending(UIFormConst id);  // true if the window will open after the current scene change
    static void ShowFixed(bool flag);  // shows or hides the fixed layer, which contains the player's money
    static bool showAnimation();  // whether pop-ups are scaled up when they open

    static void JumpUIForms(UIFormConst id, Args data = {}) { JumpUIForms(static_cast<int>(id), std::move(data)); }
    static void JumpUIForms(int id, Args data = {});
    static void JumpUIForms(std::vector<UIJumpParams> JumpParams);
    static void JumpUIFormsNotHide(std::vector<UIJumpParams> JumpParams);  // hides only what a full-screen window covers
    static void ShowMainUI(UIFormConst id) { ShowMainUI(static_cast<int>(id)); }
    static void ShowMainUI(int id);
    static void ReleaseCache();
    static void ChangeSceneBefore();  // from here on ShowUIForms only remembers the last request, which ChangeSceneAfter opens
    static void ChangeSceneAfter();

    Routine Preload(int lv);  // loads the windows that the table ABData lists up to this player level; no-op after the first time
    void Lock();  // blocks all input until unLock has been called as many times
    void unLock();
    Ref<UIBaseForm> Find(int id) const;  // empty if the window is not loaded
    std::vector<int> Shown() const;  // ids of the stack, from bottom to top
    void UpdateCityState();  // updates the city's visibility and `isCanMove`, which depend on the open windows

    static inline Ref<Node> mainRoot;  // root of the city's scene, while it is loaded
    bool isCanMove = false;  // the player can drag the city
    // While true, the main window introduces no new features when it is shown again: behind a jump, or while the arena is open.
    static inline bool isJumpMainUI = false;
    Ref<Node> m_transCanvas, m_transNormal, m_transPopUp, m_transGuid, m_transFixed;
    Ref<EventSystem> m_es;

    void Awake() override;
    void Update() override;
    void OnDestroy() override;

private:
    struct JumpInfo {
        int findex;  // stack index of the window below the jump
        int tindex;  // stack index of the jump's last window
        bool hides;  // whether the windows below the jump are hidden
    };

    struct InputLock {  // blocks input during its lifetime, even if the routine that holds it fails or is stopped
        explicit InputLock(Ref<UIManager> ui) : manager(std::move(ui)) { manager->Lock(); }
        InputLock(const InputLock&) = delete;
        ~InputLock() {
            if (manager) manager->unLock();
        }
        Ref<UIManager> manager;
    };

    Routine _ShowUIForms(int id, Args data);
    Routine internal_ShowUIForms(int id, Args data);
    Routine EnsureLoaded(int id, Args data);
    void OpenWindow(int id, const Args& data);
    Routine LoadUIFormAsync(int id);
    Ref<UIBaseForm> Prepare(int id, Ref<Node> made);
    void HideBelow();
    void PlaceMaskBehind(const Ref<UIBaseForm>& form);
    void _CloseUIForms(Ref<UIBaseForm> form);
    void CloseTopWindow(const Ref<UIBaseForm>& form);
    void EndJump();
    void DisplayDownTo(int index);
    void DisplayMain();
    static bool HidesScene(const Ref<UIBaseForm>& form);
    void UpdateFixedLayer();
    void AfterClose(int id);
    void OnReconnect();
    void NotifyVisibleWindows(void (UIBaseForm::*hook)());

    int JumpStartIndex() const;
    void JumpBefore(int count, bool needHide);
    Routine _JumpUIForms(std::vector<UIJumpParams> JumpParams);
    void AdjustJumpRange();

    Routine _ShowMainUI(int id);
    Routine LoadBg3DFormAsync();
    Routine PreLoadAsync(int id);
    std::vector<Ref<UIBaseForm>> ClosedForms() const;
    void Release(const Ref<UIBaseForm>& form);
    void ReleaseUI();
    void ForceReleaseUI();
    void doAdapt();
    void WatchFrameRate();

    Ref<UIBaseForm> Main() const { return Find(m_mainUI); }
    Ref<UIBaseForm> Top() const { return _listShowUIForms.empty() ? Ref<UIBaseForm>() : _listShowUIForms.back(); }
    int TopIndex() const { return static_cast<int>(_listShowUIForms.size()) - 1; }

    std::map<int, Ref<UIBaseForm>> _dictALLUIForms;  // all loaded windows, shown or not
    std::map<int, Loads> m_prefabs;  // templates of loaded and loading windows
    std::map<int, std::uint16_t> _dictALLCount;  // number of openings, without the one that first loaded the window
    std::vector<Ref<UIBaseForm>> _listShowUIForms;  // the stack of shown windows, topmost last
    std::vector<JumpInfo> _jumpStack;
    std::set<int> m_loading;
    int m_mainUI = static_cast<int>(UIFormConst::Null);
    int m_locks = 0;
    bool m_showAnimation = true;  // false while the main window opens
    bool m_preload = false;  // true once Preload has finished
    bool m_changed = false;  // true between ChangeSceneBefore and ChangeSceneAfter
    std::optional<UIJumpParams> m_changedUI;  // last window that was requested during a scene change
    std::optional<UIJumpParams> m_curUI;  // last window that was requested and is still loading
    Loads m_city;  // the scene behind the main window
    Ref<CanvasScaler> _canvasScaler;
    std::uint16_t m_maxCache = 5;  // closing a window releases others if this many closed ones are loaded
    std::uint16_t m_clearCacheNum = 5;  // how many are released at once

    // The frame rate, measured once per second.
    float fpsMeasuringDelta = 1;  // seconds per measurement
    float timePassed = 0;  // seconds since the last measurement
    int frameCount = 0;  // frames since the last measurement
    int checkCount = 50;  // number of measurements to average
    float total = 0;  // sum of the measured frame rates
    int count = 0;  // number of measurements in `total`
};
DESCRIBED_ELSEWHERE(UIManager)
