#pragma once
#include <deque>
#include <set>

#include "platform/scene/NodePool.h"
#include "ui/UIFormConst.h"

// Everything that stays on the screen across windows and scenes: the waiting overlay, the system dialog, the loading screen, the
// guides and the tips. Each kind of tip has its own queue.
class GlobalUI : public Component {
    FIELDS(GlobalUI, Component, m_netwaitRoot, m_sysdialogRoot, m_toptipsRoot, m_gettipsRoot, m_root, m_loadingroot, guidCanva,
           m_guidRoot, m_guidCamera)
public:
    static inline Ref<GlobalUI> Active;
    static constexpr double FRAME_START_TIME = 0.001;  // seconds until the first tip of a queue appears
    static void Reset();  // discards all queued tips; tips on the screen finish as usual

    Routine Preload();  // loads the waiting overlay and the system dialog, which are needed during the launch
    Routine Preload1();  // loads the tips, then shows those that were queued earlier
    Routine PreloadTutorial();

    void ShowTopTips(std::string str);
    void ShowTopTowerTips(std::string str, bool up);
    void ShowGetTips(int ItemID, int ItemNum);
    void DestroyTopTips(Ref<Node> obj);  // returns a tip to its pool; called when its animation has ended
    void DestroyTopTowerTips(Ref<Node> obj);
    void DestroyGetTips(Ref<Node> obj);

    Routine CreatGuidPanel();  // the step-by-step guide
    Routine CreatGuidSystemPanel(int stepId);  // the guide for a feature that has been unlocked
    bool HasGuide() const;  // true while either guide is open
    void TryOpenOrCloseGuideCamera();

    Ref<Node> m_netwaitRoot, m_sysdialogRoot, m_toptipsRoot, m_gettipsRoot, m_root, m_loadingroot;
    Ref<Node> guidCanva, m_guidRoot, m_guidCamera;

    void Awake() override;

private:
    struct AcquireData {
        int itemID, count;
    };

    struct TowerText {
        std::string text;
        bool up;
    };

    struct TipPool {
        Ref<Template> prefab;  // empty until it is loaded
        Ref<NodePool> pool;
    };

    void TopTipsFrame();
    void TopTowerTipsFrame();
    void GetTipsFrame();
    void StartTipQueues();

    Routine AddWindow(UIFormConst id, Ref<Node> root);
    Routine LoadTips(UIFormConst id, std::string name, Ref<Node> root, double interval, TipPool* to);
    Routine AddGuide(std::string component);

    TipPool m_toptips, m_topTowertips, m_gettips;
    std::deque<std::string> m_queueToptips;
    std::deque<TowerText> m_queueTopTowertips;
    std::deque<AcquireData> m_queueGettips;
    std::set<UIFormConst> m_addedWindows;
    Ref<Node> m_guide;
    bool m_preloadok = false;
};
