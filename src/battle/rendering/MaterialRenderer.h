#pragma once
#include "battle/actor/RenderController.h"
#include "battle/rendering/MaterialConstant.h"
#include "battle/rendering/RenderCache.h"

struct MaterialReplaceData;

// Base of MaterialRenderer and ModelRenderer.
class IRenderer : public Object {
    FIELDS(IRenderer, void)
public:
    explicit IRenderer(RenderController& renderController);

protected:
    Ref<RenderController> _renderController;
    Ref<Actor> _actor;
};

// Switches the body and the equipment of an actor between the six kinds of material, and updates the materials' animated
// properties. Each kind is created once for each slot and then reused.
class MaterialRenderer : public IRenderer {
    FIELDS(MaterialRenderer, IRenderer)
public:
    explicit MaterialRenderer(RenderController& renderController);

    Ref<Material> DoubleSidedMaterial, DissolveMaterial;  // only needed in windows, where no battle has loaded them

    void UpdateMaterial();  // call every frame
    void ChangeMaterial(std::string materialName);
    void ChangeMaterial(std::string partName, std::string materialName);
    void ResetMaterial();  // no-op: ChangeMaterial("Base") restores the model's own materials

    void RestartAttackedFlash();
    void StartGhostShadow(Vec4 color, float alpha, float duration, float deltaTime);
    void StartGhostShadow(std::string partName, Vec4 color, float alpha, float duration, float deltaTime);
    void StopGhostShadow();
    void StopGhostShadow(std::string partName);

    void ReplaceBaseMaterial(const std::vector<MaterialReplaceData>& materialReplaceDatas);
    bool AddPartNameToRebuildQueue(std::string partName);  // false if the part is already in the queue
    void RebuildBaseMaterialCache();  // for all parts in the queue
    float GetActorHeight() const;

private:
    void RebuildBaseMaterialCache(std::string partName);
    RenderCache& CreateRenderCache(std::string partName);
    void AddBaseMaterials(std::string partName, Ref<Renderer> renderer, MaterialGroup& group);
    IMaterial& CreateBaseMaterial(MaterialGroup& group, Ref<Material> material);
    void ApplyMaterials(std::string partName, std::string materialName, Ref<Renderer> renderer, RenderCache& cache);
    void AddMaterialToUpdate(std::string partName, IMaterial& material);
    IMaterial& GetOrCreateMaterial(MaterialGroup& group, int i, std::string materialName);
    std::vector<Ref<Node>> GetObjectsByPartName(std::string partName) const;
    std::vector<Ref<Renderer>> GetRenderer(const std::vector<Ref<Node>>& objects) const;
    std::vector<Ref<Renderer>> RenderersOf(std::string partName);

    RenderCacheManager _renderCacheManager;
    std::map<std::string, std::vector<Ref<IMaterial>>> _materialsThatCanUpdate;  // in use now, by part
    std::deque<std::string> _partNameQueueThatNeedToRebuild;
};
