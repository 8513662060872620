#pragma once
#include <list>

#include "loading/LoadManager.h"
#include "platform/scene/Component.h"

class UIBaseForm;
struct GroupAlpha;

// Shows the animated 3D models of a window. Each model stands at a node of the window, by default at `model`. Models are hidden
// and released together with the window. If several are requested for the same node, the last one is shown. Models are drawn
// behind the window: whatever belongs behind them, such as a background, must be placed below `bg`.
//
//     m_ui3D->load(heroId, true);
class UI3D : public Component {
    FIELDS(UI3D, Component, bg, model, popup, needPostEffects, bform)
public:
    struct ModelInfo {  // the model at one node
        int _id = -1;  // table id of the hero; −1 if there is none or it was requested by path
        std::string _path;
        Ref<Node> _model, _parent;
        bool _click = false;
        int _request = 0;  // number of the last request; results of earlier ones are discarded
        Loads _loads;
    };

    void load(int heroid, Ref<Node> parent, bool click);  // click: a tap on the model plays an animation
    void load(std::string path, Ref<Node> parent, bool click);  // e.g. "Assets/Prefabs/Npc/high.prefab"
    void load(int heroid, bool click);
    void load(std::string path, bool click);
    void unload(Ref<Node> parent);
    void unload();
    void unloadAll();
    void unloadAllWitoutId(int id);
    void unloadModel(ModelInfo& info);
    Ref<Node> getModel(Ref<Node> parent);  // empty while it is loading
    Ref<Node> getModel();
    ModelInfo* getinfo(Ref<Node> parent);  // null if nothing was ever requested there
    void SetModelVisible(bool visible);

    Ref<Node> bg, model;
    bool popup = false;  // the window is a pop-up
    bool needPostEffects = false;  // draws the models with bloom
    Ref<GroupAlpha> group;  // contains the models; moves in front of the mask for pop-ups
    Ref<UIBaseForm> bform;  // the window

    void Awake() override;
    void Start() override;
    void OnDestroy() override;

private:
    ModelInfo& GetOrAddInfo(Ref<Node> parent);
    void Request(ModelInfo& info, int id, std::string path, bool click);
    Routine _load(ModelInfo& info);
    void AttachModel(ModelInfo& info, float ratio);
    void OnShown();
    void OnHidden();
    void OnClosed();

    std::list<ModelInfo> modelInfo;
};
