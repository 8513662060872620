#pragma once
#include <deque>
#include <set>

#include "platform/scene/NodePool.h"
#include "ui/UIFormConst.h"

// What stays on the screen whatever window or scene is shown: the waiting overlay, the system dialog, the loading screen,
// the guides, and the tips, of which each kind waits in line for its turn.
class GlobalUI : public Component {
    FIELDS(GlobalUI, Component, m_netwaitRoot, m_sysdialogRoot, m_toptipsRoot, m_gettipsRoot, m_root, m_loadingroot, guidCanva,
           m_guidRoot, m_guidCamera)
public:
    static inline Ref<GlobalUI> Active;
    static constexpr double FRAME_START_TIME = 0.001;
    static void Reset();  // nothing waits any more; what is on the screen ends as usual

    Routine Preload();  // the overlay and the dialog, which the launch needs
    Routine Preload1();  // the tips; what was asked for earlier is shown then
    Routine PreloadTutorial();

    void ShowTopTips(std::string str);
    void ShowTopTowerTips(std::string str, bool up);
    void ShowGetTips(int ItemID, int ItemNum);
    void DestroyTopTips(Ref<Node> obj);  // its animation has ended
    void DestroyTopTowerTips(Ref<Node> obj);
    void DestroyGetTips(Ref<Node> obj);

    Routine CreatGuidPanel();  // the guide that goes step by step
    Routine CreatGuidSystemPanel(int stepId);  // the one for a feature that has opened
    bool HasGuide() const;  // one of the two is open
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
        Ref<Template> prefab;  // empty: still to come
        Ref<NodePool> pool;
    };
    void TopTipsFrame();
    void TopTowerTipsFrame();
    void GetTipsFrame();
    void StartDrains();

    Routine Place(UIFormConst id, Ref<Node> root);
    Routine LoadTips(UIFormConst id, std::string name, Ref<Node> root, double every, TipPool* to);
    Routine PlaceGuide(std::string component);

    TipPool m_toptips, m_topTowertips, m_gettips;
    std::deque<std::string> m_queueToptips;
    std::deque<TowerText> m_queueTopTowertips;
    std::deque<AcquireData> m_queueGettips;
    std::set<UIFormConst> m_placed;
    Ref<Node> m_guide;
    bool m_preloadok = false;
};
