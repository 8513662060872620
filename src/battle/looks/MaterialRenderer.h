#pragma once
#include "battle/actor/RenderController.h"
#include "battle/looks/MaterialConstant.h"
#include "battle/looks/RenderCache.h"

struct MaterialReplaceData;

// What the two below share.
class IRenderer : public Object {
    FIELDS(IRenderer, void)
public:
    explicit IRenderer(RenderController& renderController);

protected:
    Ref<RenderController> _renderController;
    Ref<Actor> _actor;
};

// Puts the body and the equipment of an actor into one of the six kinds of material and back, and moves what these animate.
// Each kind is made once for each slot and worn again later.
class MaterialRenderer : public IRenderer {
    FIELDS(MaterialRenderer, IRenderer)
public:
    explicit MaterialRenderer(RenderController& renderController);

    Ref<Material> DoubleSidedMaterial, DissolveMaterial;  // where no battle has loaded them

    void UpdateMaterial();  // every frame
    void ChangeMaterial(std::string materialName);
    void ChangeMaterial(std::string partName, std::string materialName);
    void ResetMaterial();  // there is nothing to do: ChangeMaterial("Base") brings the model's own back

    void RestartAttackedFlash();
    void StartGhostShadow(Vec4 c, float alpha, float duration, float deltaTime);
    void StartGhostShadow(std::string partName, Vec4 c, float alpha, float duration, float deltaTime);
    void StopGhostShadow();
    void StopGhostShadow(std::string partName);

    void ReplaceBaseMaterial(const std::vector<MaterialReplaceData>& materialReplaceDatas);
    bool AddPartNameToRebuildQueue(std::string partName);  // false when it is in it
    void RebuildBaseMaterialCache();  // of all parts in the queue
    float GetActorHeight() const;

private:
    void RebuildBaseMaterialCache(std::string partName);
    RenderCache& CreateRenderCache(std::string partName);
    void WrapBase(std::string partName, Ref<Renderer> renderer, MaterialGroup& group);
    void PutOn(std::string partName, std::string materialName, Ref<Renderer> renderer, RenderCache& cache);
    void AddMaterialToUpdate(std::string partName, IMaterial& material);
    IMaterial& GetOrCreateMaterial(MaterialGroup& group, int i, std::string materialName);
    std::vector<Ref<Node>> GetObjectsByPartName(std::string partName) const;
    std::vector<Ref<Renderer>> GetRenderer(const std::vector<Ref<Node>>& objects) const;
    std::vector<Ref<Renderer>> RenderersOf(std::string partName);

    RenderCacheManager _renderCacheManager;
    std::map<std::string, std::vector<Ref<IMaterial>>> _materialsThatCanUpdate;  // those on the part now
    std::deque<std::string> _partNameQueueThatNeedToRebuild;
};
