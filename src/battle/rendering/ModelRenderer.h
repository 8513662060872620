#pragma once
#include "battle/rendering/MaterialRenderer.h"

struct ModelReplaceData;
struct ModelVisibleData;

// Shows and hides the parts of a model, and attaches weapons to its dummy nodes.
class ModelRenderer : public IRenderer {
    FIELDS(ModelRenderer, IRenderer)
public:
    explicit ModelRenderer(RenderController& renderController);
    void SetModelVisible(const std::vector<ModelVisibleData>& parts);  // hidden parts cannot be shown again
    void ReplaceModel(const std::vector<ModelReplaceData>& replacements);

private:
    void AttachToDummy(Ref<Node> dummy, Ref<Node> object);
    void ClearDummy(Ref<Node> dummy);
};
