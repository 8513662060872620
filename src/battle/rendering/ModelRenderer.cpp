/*
 * Changes which objects an actor consists of, by hiding body parts and by swapping what hangs from
 * its dummy nodes. Both work on the lists in the controller's EquipmentData, from which
 * MaterialRenderer collects its renderers. After a change to a list they queue the part's name, so
 * that its materials are gathered again.
 */
#include "battle/rendering/ModelRenderer.h"

#include "battle/Actor.h"
#include "battle/BattleReport.h"
#include "fx/ParticleScaler.h"

ModelRenderer::ModelRenderer(RenderController& renderController) : IRenderer(renderController) { HOTFIX_CTOR(renderController); }

static Ref<Node> FindByName(const std::vector<Ref<Node>>& nodes, const std::string& name) {
    for (const Ref<Node>& node : nodes)
        if (node && node->name == name) return node;
    return {};
}

void ModelRenderer::SetModelVisible(const std::vector<ModelVisibleData>& parts) {
    HOTFIX(SetModelVisible, parts);
    auto& models = _renderController->EquipmentData.ModelList;
    for (const ModelVisibleData& part : parts) {
        Ref<Node> model = FindByName(models, part.ModelName);
        if (!model) continue;
        model->SetActive(part.IsVisible);
        // Off the list, the part is left out of the next rebuild. The local reference is a copy
        // and outlives the erased entry.
        if (!part.IsVisible) std::erase(models, model);
        _renderController->AddPartNameToRebuildQueue(MaterialConstant::Model);
    }
}

void ModelRenderer::ReplaceModel(const std::vector<ModelReplaceData>& replacements) {
    HOTFIX(ReplaceModel, replacements);
    for (const ModelReplaceData& replacement : replacements) {
        Ref<Node> dummy = FindByName(_renderController->EquipmentData.DummyList, replacement.DummyName);
        if (!dummy) continue;
        ClearDummy(dummy);
        // An empty object list just clears the dummy.
        for (const Ref<Node>& object : replacement.ObjectList)
            if (object) AttachToDummy(dummy, object);
    }
}

void ModelRenderer::ClearDummy(Ref<Node> dummy) {
    HOTFIX(ClearDummy, dummy);
    auto& equipment = _renderController->EquipmentData.EquipmentList;
    // Ends only because Destroy() takes the child off the dummy at once; Child(0) is then the next
    // one. Each child leaves the equipment list before it is destroyed.
    while (dummy->Count() > 0) {
        Ref<Node> old = dummy->Child(0);
        std::erase(equipment, old);
        old->Destroy();
    }
}

void ModelRenderer::AttachToDummy(Ref<Node> dummy, Ref<Node> object) {
    HOTFIX(AttachToDummy, dummy, object);
    object->SetParent(dummy);
    object->SetPos(dummy->Pos());
    object->SetRot(dummy->Rot());
    object->SetLocalScale(object->LocalScale() * dummy->LocalScale());
    object->Add<AutoParticleScaler>()->m_needMirror = _actor->PosId >= BattleReport::FirstEnemy;
    // The rebuild reads this list, so the object must be in it for its renderers to get cached
    // materials.
    _renderController->EquipmentData.EquipmentList.push_back(object);
    _renderController->AddPartNameToRebuildQueue(MaterialConstant::Equipment);
}
