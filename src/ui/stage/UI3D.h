#pragma once
#include <list>

#include "loading/LoadManager.h"
#include "platform/scene/Component.h"

class UIBaseForm;
struct GroupAlpha;

// The living models of a window: each stands at a node of it, the default one at `model`. They come, hide and go with the
// window. Of several asked for at one place the last is shown. Models are drawn behind the window, so what has to lie behind
// them, such as its background, belongs below `bg`.
//
//     m_ui3D->load(heroId, true);
class UI3D : public Component {
    FIELDS(UI3D, Component, bg, model, popup, needPostEffects, bform)
public:
    struct ModelInfo {  // one place
        int _id = -1;  // the hero; -1: by path, or none
        std::string _path;
        Ref<Node> _model, _parent;
        bool _click = false;
        int _request = 0;  // the last one's number: what an earlier one brings is not shown
        Loads _loads;
    };
    void load(int heroid, Ref<Node> parent, bool click);  // click: it reacts to fingers
    void load(std::string path, Ref<Node> parent, bool click);  // "Assets/Prefabs/Npc/high.prefab"
    void load(int heroid, bool click);
    void load(std::string path, bool click);
    void unload(Ref<Node> parent);
    void unload();
    void unloadAll();
    void unloadAllWitoutId(int id);
    void unloadModel(ModelInfo* info);
    Ref<Node> getModel(Ref<Node> parent);  // empty while it is loading
    Ref<Node> getModel();
    ModelInfo* getinfo(Ref<Node> parent);  // null: nothing was ever shown there
    void SetModelVisible(bool visible);

    Ref<Node> bg, model;
    bool popup = false, needPostEffects = false;
    Ref<GroupAlpha> group;
    Ref<UIBaseForm> bform;

    void Awake() override;
    void Start() override;
    void OnDestroy() override;

private:
    ModelInfo* Place(Ref<Node> parent);
    void Request(ModelInfo* info, int id, std::string path, bool click);
    Routine _load(ModelInfo* info);
    void Put(ModelInfo* info, float ratio);
    void OnShown();
    void OnHidden();
    void OnClosed();

    std::list<ModelInfo> modelInfo;
};
