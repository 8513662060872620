/*
 * Leaves fading copies of a skinned mesh behind a moving node. StartShow stores the look and the
 * timing and empties the list; Update then bakes a pose whenever the interval has passed and
 * redraws the remaining ones. An image owns its baked mesh and its copied material, so removing an
 * entry has to destroy both. After StopShow, Update still runs the fading until the list is empty.
 */
#include "battle/rendering/AfterImageEffects.h"

#include "battle/BattleResourcesManager.h"
#include "battle/rendering/MaterialConstant.h"
#include "hotpatch/Hotfix.h"
#include "platform/render/Draw.h"
#include "platform/scene/Node.h"

void AfterImageEffects::StartShow(Vec4 color, float alpha, float duration, float deltaTime) {
    HOTFIX(StartShow, color, alpha, duration, deltaTime);
    _SurvivalTime = duration;
    _IntervalTime = deltaTime;
    _InitialAlpha = alpha;
    _AfterImageColor = color;
    _OpenAfterImage = true;
    Ref<Renderer> own = node().Get<Renderer>();
    // A renderer found earlier is kept. The node's own is accepted only if it is skinned; without
    // one, Update does nothing.
    if (!_SkinnedRenderer && own && own->skinned) _SkinnedRenderer = own;
    Clear();
}

void AfterImageEffects::StopShow() {
    HOTFIX(StopShow);
    _OpenAfterImage = false;
}

static void Destroy(const AfterImage& image) {
    if (image._Mesh) image._Mesh->Destroy();
    if (image._Material) image._Material->Destroy();
}

void AfterImageEffects::Clear() {
    HOTFIX(Clear);
    // The list is emptied before the images are destroyed, so a second call, such as the one from
    // OnDestroy, finds nothing to destroy again.
    for (const AfterImage& image : std::exchange(_AfterImageList, {})) Destroy(image);
}

void AfterImageEffects::OnDestroy() {
    HOTFIX(OnDestroy);
    Clear();
}

void AfterImageEffects::Update() {
    HOTFIX(Update);
    if (!_SkinnedRenderer) return;
    if (_OpenAfterImage) _Time += Clock::delta;
    // At most one pose is added per frame. With an interval of 0.25 and frames of 0.125 seconds,
    // every second frame adds one; a long frame does not catch up on missed poses.
    if (_OpenAfterImage && _Time >= _IntervalTime) AddImage();
    UpdateImages();
}

void AfterImageEffects::AddImage() {
    HOTFIX(AddImage);
    // Reset before the check below, so a renderer without a material is tried again after a whole
    // interval instead of in the next frame.
    _Time = 0;
    if (_SkinnedRenderer->materials.empty() || !_SkinnedRenderer->materials.front()) return;
    const std::string& path = MaterialConstant::ShortNameToPathDict.at(MaterialConstant::Transparent);
    AfterImage image;
    image._Material = _SkinnedRenderer->materials.front()->Copy();
    // Only the copy changes its shader; the actor's own material stays as it is.
    image._Material->shader = BattleResourcesManager::Active->CommonSkinMaterialDict.at(path)->shader;
    SetMaterialRenderingMode(*image._Material, _RenderingMode);
    image._Mesh = _SkinnedRenderer->Bake();
    image._Pos = node().Pos();
    image._Rotation = node().Rot();
    image._Alpha = image._InitAlpha = _InitialAlpha;
    image._StartTime = Clock::realTime;
    image._Duration = _SurvivalTime;
    _AfterImageList.push_back(image);
}

void AfterImageEffects::UpdateImages() {
    HOTFIX(UpdateImages);
    // erase_if applies the predicate exactly once to an element, so it can also destroy the
    // image's resources.
    std::erase_if(_AfterImageList, [](const AfterImage& image) {
        bool over = Clock::realTime - image._StartTime > image._Duration;
        if (over) Destroy(image);
        return over;
    });
    for (AfterImage& image : _AfterImageList) {
        auto age = static_cast<float>(Clock::realTime - image._StartTime);
        // Fades linearly: an initial alpha of 0.8 and a duration of 2 give 0.6 after half a
        // second. A duration of 0 would divide by zero, so it gives 0.
        image._Alpha = image._Duration > 0 ? (1 - age / image._Duration) * image._InitAlpha : 0;
        Color color{_AfterImageColor.x, _AfterImageColor.y, _AfterImageColor.z, image._Alpha};
        if (image._Material->Has("_Color")) image._Material->Set("_Color", color);
        if (image._Material->Has(MaterialConstant::TransVal)) image._Material->Set(MaterialConstant::TransVal, image._Alpha);
        Draw::Mesh(image._Mesh, image._Pos, image._Rotation, image._Material, node().layer);
    }
}

void AfterImageEffects::SetMaterialRenderingMode(Material& material, RenderingMode renderingMode) {
    HOTFIX_STATIC(AfterImageEffects, SetMaterialRenderingMode, material, renderingMode);

    enum Factor { Zero = 0, One = 1, SourceAlpha = 5, OneMinusSourceAlpha = 10 };

    struct Blending {
        Factor source, target;
        int writesDepth;
        const char* keyword;
        int queue;
    };

    // By RenderingMode.
    static constexpr Blending kModes[] = {{One, Zero, 1, "", -1},
                                          {One, Zero, 1, "_ALPHATEST_ON", 2450},
                                          {SourceAlpha, OneMinusSourceAlpha, 0, "_ALPHABLEND_ON", 3000},
                                          {One, OneMinusSourceAlpha, 0, "_ALPHAPREMULTIPLY_ON", 3000}};
    // The enum value is the index, so the rows must keep the order of RenderingMode. Fade is 2 and
    // gets alpha blending, no depth writes and queue 3000.
    const Blending& mode = kModes[static_cast<int>(renderingMode)];
    material.Set("_SrcBlend", int{mode.source});
    material.Set("_DstBlend", int{mode.target});
    material.Set("_ZWrite", mode.writesDepth);
    // The material may bring the keyword of another mode, so all three are removed before one is
    // set. Opaque sets none.
    for (const char* keyword : {"_ALPHATEST_ON", "_ALPHABLEND_ON", "_ALPHAPREMULTIPLY_ON"}) material.keywords.erase(keyword);
    if (*mode.keyword) material.keywords.insert(mode.keyword);
    material.queue = mode.queue;
}
