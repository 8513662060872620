/*
 * Keeps a cache for each part of an actor, with the materials made for its renderers, and a list
 * of those that are in use and animated. A change to the model only puts the part's name in a
 * queue. UpdateMaterial, the ChangeMaterial for both parts and RenderersOf empty that queue first,
 * so they work on the current objects. A rebuild wraps the renderers' own materials as the base
 * kind, and a switch to another kind copies its properties from these wrappers.
 */
#include "battle/rendering/MaterialRenderer.h"

#include "battle/Actor.h"
#include "battle/actor/PositionController.h"
#include "battle/rendering/AfterImageEffects.h"

IRenderer::IRenderer(RenderController& renderController) : _renderController(renderController), _actor(renderController.Actor) {
    HOTFIX_CTOR(renderController);
}

// Both parts start in the queue, so the first update or change builds their caches. Until then the
// cache manager has no entry for them.
MaterialRenderer::MaterialRenderer(RenderController& renderController)
    : IRenderer(renderController), _partNameQueueThatNeedToRebuild{MaterialConstant::Model, MaterialConstant::Equipment} {
    HOTFIX_CTOR(renderController);
}

void MaterialRenderer::UpdateMaterial() {
    HOTFIX(UpdateMaterial);
    RebuildBaseMaterialCache();
    for (auto& [part, materials] : _materialsThatCanUpdate)
        for (const Ref<IMaterial>& material : materials) material->Update();
}

void MaterialRenderer::ResetMaterial() { HOTFIX(ResetMaterial); }

void MaterialRenderer::RestartAttackedFlash() {
    HOTFIX(RestartAttackedFlash);
    for (auto& [part, materials] : _materialsThatCanUpdate)
        for (const Ref<IMaterial>& material : materials) material->Restart(MaterialConstant::AttackedFlash);
}

float MaterialRenderer::GetActorHeight() const {
    HOTFIX(GetActorHeight);
    return _actor->PositionController->GetHeight() + 0.1F;
}

// ---- Switching to another kind of material
void MaterialRenderer::ChangeMaterial(std::string materialName) {
    HOTFIX(ChangeMaterial, materialName);
    RebuildBaseMaterialCache();  // an actor may be frozen in the frame in which it was created
    ChangeMaterial(MaterialConstant::Model, materialName);
    ChangeMaterial(MaterialConstant::Equipment, materialName);
}

// Does not empty the queue itself. The part's cache must exist already, which means that its name
// has been through a rebuild.
void MaterialRenderer::ChangeMaterial(std::string partName, std::string materialName) {
    HOTFIX(ChangeMaterial, partName, materialName);
    // Materials of the former kind are no longer animated, but they stay in the cache and are used
    // again when the actor returns to that kind.
    _materialsThatCanUpdate[partName].clear();
    RenderCache* cache = _renderCacheManager.Get(partName);
    for (const Ref<Renderer>& renderer : cache->Renderers)
        if (renderer) ApplyMaterials(partName, materialName, renderer, *cache);
}

void MaterialRenderer::ApplyMaterials(std::string partName, std::string materialName, Ref<Renderer> renderer,
                                      RenderCache& cache) {
    HOTFIX(ApplyMaterials, partName, materialName, renderer, cache);
    // For "Base" both references name the same group, so the wrappers of the model's own materials
    // are reused. For another kind the group may be new and is filled below.
    MaterialGroup& group = cache.GetOrCreateMaterialCache(materialName).GetOrCreateMaterialGroup(renderer);
    // The rebuild has created a base group for each renderer of the cache, so this lookup finds
    // one.
    MaterialGroup& base = *cache.GetMaterialCache(MaterialConstant::Base)->GetMaterialGroup(renderer);
    for (std::size_t i = 0; i < renderer->materials.size(); ++i) {
        if (!renderer->materials[i]) {
            // An empty slot gets a null entry, which keeps the indexes of group and renderer
            // equal. With the materials A, null, B the group must have two entries before B is
            // added, or B would land at index 1.
            if (i >= group.size()) group.emplace_back();
            continue;
        }
        IMaterial& material = GetOrCreateMaterial(group, static_cast<int>(i), materialName);
        // A reused material may hold old values from its last use, so it takes the properties of
        // the base material afresh and is reset before the renderer gets it.
        material.CopyProperty(base.at(i)->Material);
        material.Reset();
        renderer->materials[i] = material.Material;
        AddMaterialToUpdate(partName, material);
    }
}

// Appends one entry at most, so i must not exceed the size of the group: with two entries, i = 2
// creates the third. If CreateMaterial throws, the group is unchanged.
IMaterial& MaterialRenderer::GetOrCreateMaterial(MaterialGroup& group, int i, std::string materialName) {
    HOTFIX(GetOrCreateMaterial, group, i, materialName);
    auto slot = static_cast<std::size_t>(i);
    if (slot >= group.size()) group.push_back(MaterialHelper::CreateMaterial(materialName, *this));
    return *group.at(slot);
}

// Compares the rendered materials, not the wrappers. If two wrappers share one material, only the
// first is listed, so their animations do not write to the same properties.
void MaterialRenderer::AddMaterialToUpdate(std::string partName, IMaterial& material) {
    HOTFIX(AddMaterialToUpdate, partName, material);
    auto& materials = _materialsThatCanUpdate[partName];
    for (const Ref<IMaterial>& other : materials)
        if (other->Material == material.Material) return;
    materials.emplace_back(material);
}

// ---- The model's own materials
void MaterialRenderer::ReplaceBaseMaterial(const std::vector<MaterialReplaceData>& materialReplaceDatas) {
    HOTFIX(ReplaceBaseMaterial, materialReplaceDatas);
    std::vector<Ref<Renderer>> renderers = GetRenderer(GetObjectsByPartName(MaterialConstant::Model));
    for (const MaterialReplaceData& skin : materialReplaceDatas)
        for (const Ref<Renderer>& renderer : renderers)
            for (Ref<Material>& material : renderer->materials)
                if (material) {
                    material = skin.Material;
                    // Runs for each replaced slot, but the name enters the queue once. The cache
                    // takes up the new materials at the next rebuild.
                    AddPartNameToRebuildQueue(MaterialConstant::Model);
                }
}

// As a waiting name is not added again, several changes to a part before the next update cost a
// single rebuild.
bool MaterialRenderer::AddPartNameToRebuildQueue(std::string partName) {
    HOTFIX(AddPartNameToRebuildQueue, partName);
    auto& queue = _partNameQueueThatNeedToRebuild;
    if (std::find(queue.begin(), queue.end(), partName) != queue.end()) return false;
    queue.push_back(partName);
    return true;
}

void MaterialRenderer::RebuildBaseMaterialCache() {
    HOTFIX(RebuildBaseMaterialCache);
    while (!_partNameQueueThatNeedToRebuild.empty()) {
        // Must be a copy, since pop_front() destroys the string in the queue.
        std::string partName = _partNameQueueThatNeedToRebuild.front();
        _partNameQueueThatNeedToRebuild.pop_front();
        RebuildBaseMaterialCache(partName);
    }
}

void MaterialRenderer::RebuildBaseMaterialCache(std::string partName) {
    HOTFIX(RebuildBaseMaterialCache, partName);
    // The list refers to materials that the cache owns, so it is emptied before the cache is
    // removed.
    _materialsThatCanUpdate[partName].clear();
    // Add() keeps an existing cache of the same name, so the old one has to go first. The
    // materials of the other kinds go with it and are created again when needed.
    _renderCacheManager.Remove(partName);
    RenderCache& cache = CreateRenderCache(partName);
    MaterialCache& base = cache.CreateMaterialCache(MaterialConstant::Base);
    for (const Ref<Renderer>& renderer : cache.Renderers)
        AddBaseMaterials(partName, renderer, base.CreateMaterialGroup(renderer));
}

RenderCache& MaterialRenderer::CreateRenderCache(std::string partName) {
    HOTFIX(CreateRenderCache, partName);
    RenderCache cache;
    cache.Name = partName;
    cache.PartObjects = GetObjectsByPartName(partName);
    cache.Renderers = GetRenderer(cache.PartObjects);
    // The local cache is moved away here, so the caller gets the stored one. Its address stays
    // valid when other parts are added to the map.
    _renderCacheManager.Add(std::move(cache));
    return *_renderCacheManager.Get(partName);
}

void MaterialRenderer::AddBaseMaterials(std::string partName, Ref<Renderer> renderer, MaterialGroup& group) {
    HOTFIX(AddBaseMaterials, partName, renderer, group);
    // OwnMaterials() returns copies, so that other models with the same material do not change.
    for (const Ref<Material>& own : renderer->OwnMaterials()) {
        if (!own) {
            // Keeps the index in the group equal to the slot of the renderer, as ApplyMaterials
            // looks up the base material by slot.
            group.emplace_back();
            continue;
        }
        IMaterial& material = CreateBaseMaterial(group, own);
        material.CopyProperty(own);
        AddMaterialToUpdate(partName, material);
    }
}

IMaterial& MaterialRenderer::CreateBaseMaterial(MaterialGroup& group, Ref<Material> material) {
    HOTFIX(CreateBaseMaterial, group, material);
    // With Assignment the wrapper works on this very material, so its animations show on the
    // renderer without another assignment.
    group.push_back(MakeOwned<BaseMaterial>(material, MaterialCreateType::Assignment));
    return *group.back();
}

// ---- The objects of a part
std::vector<Ref<Node>> MaterialRenderer::GetObjectsByPartName(std::string partName) const {
    // Returns a copy of the list. Later changes to the equipment data therefore reach the cache
    // only through a rebuild. An unknown name gives an empty list.
    HOTFIX(GetObjectsByPartName, partName);
    const EquipmentData& data = _renderController->EquipmentData;
    if (partName == MaterialConstant::Model) return data.ModelList;
    return partName == MaterialConstant::Equipment ? data.EquipmentList : std::vector<Ref<Node>>();
}

// Returns the renderers of the model itself. Effects that are attached to it use other shaders and are skipped.
std::vector<Ref<Renderer>> MaterialRenderer::GetRenderer(const std::vector<Ref<Node>>& objects) const {
    HOTFIX(GetRenderer, objects);
    std::vector<Ref<Renderer>> renderers;
    // Nested objects in the list would yield the same renderer twice, so duplicates are dropped.
    auto add = [&](const Ref<Renderer>& renderer) {
        if (std::find(renderers.begin(), renderers.end(), renderer) == renderers.end()) renderers.push_back(renderer);
    };
    for (const Ref<Node>& object : objects) {
        if (!object) continue;
        std::vector<Ref<Renderer>> below = object->Below<Renderer>();
        // Skinned renderers are taken whatever their shader is; the others need the base shader.
        // Within each object the skinned ones come first.
        for (const Ref<Renderer>& renderer : below)
            if (renderer->skinned) add(renderer);
        for (const Ref<Renderer>& renderer : below)
            if (!renderer->skinned && MaterialConstant::HasShader(*renderer, MaterialConstant::BaseShaderName)) add(renderer);
    }
    return renderers;
}

std::vector<Ref<Renderer>> MaterialRenderer::RenderersOf(std::string partName) {
    HOTFIX(RenderersOf, partName);
    RebuildBaseMaterialCache();
    std::vector<Ref<Renderer>> renderers = _renderCacheManager.Get(partName)->Renderers;
    // Renderers may have been destroyed since the rebuild. They are removed from this copy only,
    // and the cache keeps its null entries, which ChangeMaterial skips.
    std::erase_if(renderers, [](const Ref<Renderer>& renderer) { return !renderer; });
    return renderers;
}

// ---- Trail of ghost images
void MaterialRenderer::StartGhostShadow(Vec4 color, float alpha, float duration, float deltaTime) {
    HOTFIX(StartGhostShadow, color, alpha, duration, deltaTime);
    StartGhostShadow(MaterialConstant::Model, color, alpha, duration, deltaTime);
    StartGhostShadow(MaterialConstant::Equipment, color, alpha, duration, deltaTime);
}

void MaterialRenderer::StartGhostShadow(std::string partName, Vec4 color, float alpha, float duration, float deltaTime) {
    HOTFIX(StartGhostShadow, partName, color, alpha, duration, deltaTime);
    for (const Ref<Renderer>& renderer : RenderersOf(partName)) {
        // A trail component from an earlier call is reused. It may be disabled by now, so it is
        // enabled before it starts.
        Ref<AfterImageEffects> trail = renderer->node().GetOrAdd<AfterImageEffects>();
        trail->SetEnabled(true);
        trail->StartShow(color, alpha, duration, deltaTime);
    }
}

void MaterialRenderer::StopGhostShadow() {
    HOTFIX(StopGhostShadow);
    StopGhostShadow(MaterialConstant::Model);
    StopGhostShadow(MaterialConstant::Equipment);
}

void MaterialRenderer::StopGhostShadow(std::string partName) {
    HOTFIX(StopGhostShadow, partName);
    // Uses Get, not GetOrAdd: a renderer that never had a trail needs no component just to stop
    // it.
    for (const Ref<Renderer>& renderer : RenderersOf(partName))
        if (Ref<AfterImageEffects> trail = renderer->node().Get<AfterImageEffects>()) trail->StopShow();
}
