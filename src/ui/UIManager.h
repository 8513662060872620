#pragma once
#include <set>

#include "ui/UIBaseForm.h"
#include "ui/UIFormConst.h"

struct CanvasScaler;
struct EventSystem;

struct UIJumpParams {  // one window of a jump
    FIELDS(UIJumpParams, void, id, data)
    int id = 0;
    Args data;
    static UIJumpParams create(UIFormConst id, Args data) { return {static_cast<int>(id), std::move(data)}; }
    static UIJumpParams create(int id, Args data) { return {id, std::move(data)}; }
};

// What the main city's scene has to load before its window is shown.
struct MainSceneLoader : Component {
    virtual Routine StartLoadItem() = 0;
};

// Opens, refreshes and closes every window by its id.
//
// Shown windows lie on a stack: a Normal one hides what is below it down to the next Normal one, a PopUp one keeps that in
// sight under a mask. Closed windows stay loaded until too many have gathered. A jump opens windows on top of the stack;
// closing its last one closes all of them and brings back what was there.
class UIManager : public Component {
    FIELDS(UIManager, Component, m_transCanvas, m_transNormal, m_transPopUp, m_transGuid, m_transFixed)
    OPTIONAL_FIELDS(UIManager, m_es)
public:
    static Ref<UIManager> GetInstance();
    static void ShowUIForms(UIFormConst id, Args data = {}) { ShowUIForms(static_cast<int>(id), std::move(data)); }
    static void ShowUIForms(int id, Args data = {});
    static void RefreshUIForms(UIFormConst id, Args data = {}) { RefreshUIForms(static_cast<int>(id), std::move(data)); }
    static void RefreshUIForms(int id, Args data = {});
    static void CloseUIForms(UIFormConst id) { CloseUIForms(static_cast<int>(id)); }
    static void CloseUIForms(int id);
    static void CloseUIForms(Ref<UIBaseForm> form);
    static void RefreshAmounts();  // in every window, after money or items have changed
    static void CloseWhenOnTop(UIFormConst id);
    static bool isUIActive(UIFormConst id) { return isUIActive(static_cast<int>(id)); }
    static bool isUIActive(int id);
    static bool IsHeld(UIFormConst id);  // asked for while the scene changes
    static void ShowFixed(bool flag);
    static bool showAnimation();

    static void JumpUIForms(UIFormConst id, Args data = {}) { JumpUIForms(static_cast<int>(id), std::move(data)); }
    static void JumpUIForms(int id, Args data = {});
    static void JumpUIForms(std::vector<UIJumpParams> JumpParams);
    static void JumpUIFormsNotHide(std::vector<UIJumpParams> JumpParams);
    static void ShowMainUI(UIFormConst id) { ShowMainUI(static_cast<int>(id)); }
    static void ShowMainUI(int id);
    static void ReleaseCache();
    static void ChangeSceneBefore();  // shows are held from here on: the last one is opened when the scene is back
    static void ChangeSceneAfter();

    Routine Preload(int lv);  // the windows that are wanted at once from that player level on; once
    void Lock();  // no input reaches any window until each lock has been undone
    void unLock();
    Ref<UIBaseForm> Find(int id) const;  // a loaded window
    std::vector<int> Shown() const;  // the stack, from below
    void FollowStack();  // whether the city is drawn and can be dragged, by what is open now

    static inline Ref<Node> mainRoot;  // the city's own objects, while its scene is there
    bool isCanMove = false;  // the city may be dragged
    static inline bool isJumpMainUI = false;  // the main window comes back as the background of a jump
    Ref<Node> m_transCanvas, m_transNormal, m_transPopUp, m_transGuid, m_transFixed;
    Ref<EventSystem> m_es;

    void Awake() override;
    void Update() override;
    void OnDestroy() override;

private:
    struct JumpInfo {
        int findex, tindex;  // the window that was on top before, and the last one of the jump
    };
    struct InputLock {  // undone also when the routine that holds it fails or is stopped
        explicit InputLock(Ref<UIManager> ui) : manager(std::move(ui)) { manager->Lock(); }
        InputLock(const InputLock&) = delete;
        ~InputLock() {
            if (manager) manager->unLock();
        }
        Ref<UIManager> manager;
    };

    Routine _ShowUIForms(int id, Args data);
    Routine internal_ShowUIForms(int id, Args data);
    Routine LoadUIFormAsync(int id);
    Ref<UIBaseForm> Prepare(int id, Ref<Node> made);
    void HideBelow();
    void PutMaskUnder(const Ref<UIBaseForm>& form);
    void _CloseUIForms(Ref<UIBaseForm> form);
    void PlainClose(const Ref<UIBaseForm>& form);
    void EndJump();
    void DisplayDownTo(int index);
    void DisplayMain();
    static bool HidesScene(const Ref<UIBaseForm>& form);
    void AfterClose(int id);
    void OnReconnect();
    void TellShown(void (UIBaseForm::*hook)());

    int FirstOfJump() const;
    void JumpBefore(int count, bool needHide);
    Routine _JumpUIForms(std::vector<UIJumpParams> JumpParams);
    void SettleJump();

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

    std::map<int, Ref<UIBaseForm>> _dictALLUIForms;  // loaded, shown or not
    std::map<int, Loads> m_prefabs;  // their templates, also while they load
    std::map<int, std::uint16_t> _dictALLCount;  // how often each was opened
    std::vector<Ref<UIBaseForm>> _listShowUIForms;  // the stack
    std::vector<JumpInfo> _jumpStack;
    std::set<int> m_loading;
    int m_mainUI = static_cast<int>(UIFormConst::Null);
    int m_locks = 0;
    bool m_showAnimation = true, m_preload = false;
    bool m_changed = false;  // the scene is changing
    std::optional<UIJumpParams> m_changedUI;  // what was asked for meanwhile
    std::optional<UIJumpParams> m_opening;  // the last window that was asked for and is still loading
    Loads m_city;  // the scene behind the main window
    Ref<CanvasScaler> _canvasScaler;
    float timePassed = 0, total = 0;
    int frameCount = 0, count = 0;
};
DESCRIBED_ELSEWHERE(UIManager)
