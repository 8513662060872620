/*
 * Keeps a record for each node that a model was requested for, and ties the models to the events
 * of the window. Awake lets the helper create the group, and Start moves the nodes into it. A load
 * finds or adds the record; Request then empties it, stores what is wanted and starts the
 * coroutine that loads it. Unloading here empties records but does not remove them.
 */
#include "ui/stage/UI3D.h"

#include "platform/ui/Canvas.h"
#include "ui/UIBaseForm.h"
#include "ui/stage/UI3DHelper.h"

void UI3D::Awake() {
    HOTFIX(Awake);
    // Without a helper no group is created, which is why later steps check for it.
    if (Ref<UI3DHelper> helper = UI3DHelper::GetInstance()) helper->Init(this);
    bform->openEvent.Subscribe(this, &UI3D::OnShown);
    bform->showEvent.Subscribe(this, &UI3D::OnShown);
    bform->hideEvent.Subscribe(this, &UI3D::OnHidden);
    bform->closeEvent.Subscribe(this, &UI3D::OnClosed);
    bform->m_ui3D = this;
}

void UI3D::Start() {
    HOTFIX(Start);
    if (!group) return;
    // From here on these nodes belong to the stage and no longer to the window's own tree.
    for (const Ref<Node>& part : {bg, model})
        if (part) part->SetParent(group->node());
}

void UI3D::OnDestroy() {
    HOTFIX(OnDestroy);
    unloadAll();
    // The group stands below the helper's nodes, so it would outlive the window if it were not
    // destroyed here.
    if (group) group->node().Destroy();
}

void UI3D::OnShown() {
    HOTFIX(OnShown);
    if (Ref<UI3DHelper> helper = UI3DHelper::GetInstance()) helper->Show(this);
    UI3DHelper::SetPostEffect(needPostEffects);
}

void UI3D::OnHidden() {
    HOTFIX(OnHidden);
    if (Ref<UI3DHelper> helper = UI3DHelper::GetInstance()) helper->Hide(this);
    UI3DHelper::SetPostEffect(false);
}

void UI3D::OnClosed() {
    HOTFIX(OnClosed);
    // The records stay, so the same window can load models again when it is opened the next time.
    unloadAll();
    OnHidden();
}

void UI3D::SetModelVisible(bool visible) {
    HOTFIX(SetModelVisible, visible);
    model->SetActive(visible);
}

// ---- Nodes with models
UI3D::ModelInfo* UI3D::getinfo(Ref<Node> parent) {
    HOTFIX(getinfo, parent);
    auto found = std::ranges::find(modelInfo, parent, &ModelInfo::_parent);
    return found == modelInfo.end() ? nullptr : &*found;
}

UI3D::ModelInfo& UI3D::GetOrAddInfo(Ref<Node> parent) {
    HOTFIX(GetOrAddInfo, parent);
    if (ModelInfo* info = getinfo(parent)) return *info;
    // A std::list never moves its elements, so the references held by running coroutines stay
    // valid when records are added.
    modelInfo.emplace_back()._parent = parent;
    return modelInfo.back();
}

Ref<Node> UI3D::getModel(Ref<Node> parent) {
    HOTFIX(getModel, parent);
    ModelInfo* info = getinfo(parent);
    return info ? info->_model : Ref<Node>();
}

Ref<Node> UI3D::getModel() {
    HOTFIX(getModel);
    return getModel(model);
}

// ---- Loading
void UI3D::load(int heroid, Ref<Node> parent, bool click) {
    HOTFIX(load, heroid, parent, click);
    ModelInfo& info = GetOrAddInfo(parent);
    // The id is stored as soon as a request starts, so repeating it does nothing even while the
    // model is still loading. A different `click` is ignored in that case.
    if (heroid != info._id) Request(info, heroid, "", click);
}

void UI3D::load(std::string path, Ref<Node> parent, bool click) {
    HOTFIX(load, path, parent, click);
    ModelInfo& info = GetOrAddInfo(parent);
    if (path != info._path) Request(info, -1, path, click);
}

void UI3D::load(int heroid, bool click) {
    HOTFIX(load, heroid, click);
    load(heroid, model, click);
}

void UI3D::load(std::string path, bool click) {
    HOTFIX(load, path, click);
    load(path, model, click);
}

void UI3D::Request(ModelInfo& info, int id, std::string path, bool click) {
    HOTFIX(Request, info, id, path, click);
    unloadModel(info);
    // Set after unloadModel, which resets both. A request by path stores the id -1 and one by id
    // an empty path, so changing from one kind to the other is noticed as a new request.
    info._id = id;
    info._path = path;
    info._click = click;
    Utility::StartCoroutine(_load(info));  // continues while the window is hidden
}

// ---- Unloading
void UI3D::unloadModel(ModelInfo& info) {
    HOTFIX(unloadModel, info);
    // Counted up even if there is no model yet, because an earlier coroutine may still be running.
    ++info._request;
    if (info._model) info._model->Destroy();
    info._model = {};
    // Forgetting the id and the path allows the same model to be requested again.
    info._id = -1;
    info._path.clear();
    info._loads.Clear();
}

void UI3D::unload(Ref<Node> parent) {
    HOTFIX(unload, parent);
    if (ModelInfo* info = getinfo(parent)) unloadModel(*info);
}

void UI3D::unload() {
    HOTFIX(unload);
    unload(model);
}

void UI3D::unloadAll() {
    HOTFIX(unloadAll);
    for (ModelInfo& info : modelInfo) unloadModel(info);
}

// Models requested by path have the id -1, so they are unloaded too unless -1 is passed.
void UI3D::unloadAllWitoutId(int id) {
    HOTFIX(unloadAllWitoutId, id);
    for (ModelInfo& info : modelInfo)
        if (info._id != id) unloadModel(info);
}
