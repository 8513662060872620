// Part of UI3D: loads the animated models of windows. Heroes are the same actors as in a fight.
#include "battle/Actor.h"
#include "battle/actor/UIActorClick.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "fx/ParticleScaler.h"
#include "platform/assets/Template.h"
#include "platform/render/HoldFrame.h"
#include "ui/input/SpinWithMouse.h"
#include "ui/stage/UI3D.h"

// UI_Prefab takes precedence over Prefab. An unknown hero gives an empty path, on which _load
// stops.
static std::string PathOf(int hero) {
    auto row = TableWrapper<HeroData>::Instance->GetData(hero);
    return row ? "Assets/" + (row->UI_Prefab.empty() ? row->Prefab : row->UI_Prefab) + ".prefab" : "";
}

Routine UI3D::_load(ModelInfo& info) {
    HOTFIX_ROUTINE(_load, info);
    // The copy is compared with info._request after each wait. If they differ, info serves another
    // request by now and this call must leave it alone.
    const int request = info._request;
    const int hero = info._id;
    // -1 means that info names a path directly instead of a hero.
    std::string path = hero == -1 ? info._path : PathOf(hero);
    if (path.empty()) co_return;
    const HoldFrame hold;  // keeps the last frame, as the previous model is already removed
    auto load = info._loads.Load<Template>(path);
    co_await load;
    if (request != info._request) co_return;
    if (!info._parent || !load.Result()) co_return info._loads.Clear();
    // The scale comes from the template, before SetParent can affect the model, and later sets the
    // ratio of the particle effects.
    float ratio = load.Result()->LocalScale().x;
    info._model = load.Result()->Make();
    if (Ref<Actor> actor = info._model->Get<Actor>()) co_await actor->Init(hero, -1, false, true);
    // Init waits as well, so the request and the model are checked again.
    if (request == info._request && info._model) AttachModel(info, ratio);
}

void UI3D::AttachModel(ModelInfo& info, float ratio) {
    HOTFIX(AttachModel, info, ratio);
    // The parent may have gone during Init, after the check in _load.
    if (!info._parent) return unloadModel(info);
    Node& shown = *info._model;
    Ref<Actor> actor = shown.Get<Actor>();
    shown.SetParent(info._parent);
    shown.SetLocalPos(actor ? actor->ModLocalPosition : Vec3(0));
    shown.Add<SpinWithMouse>();
    if (info._click) shown.Add<UIActorClick>();
    Ref<AutoParticleScaler> effects = shown.Add<AutoParticleScaler>();
    effects->m_ratio = ratio;
    effects->SetScale();
    if (actor) actor->PlayAnimation("idle");
}
