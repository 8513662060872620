#pragma once
#include "platform/render/DrawList.h"
#include "platform/render/Renderer.h"

// Adds the 3D objects that the cameras see to the draw list, and notifies cameras and renderers of it.
class CameraPass {
public:
    explicit CameraPass(DrawList& list) : m_list(list) {}
    void Run();
    void DrawCamera(Camera& camera);

private:
    struct Seen {
        int queue;
        float distance;
        Ref<Renderer> renderer;
        bool operator<(const Seen& other) const;
    };
    std::vector<Seen> SeenBy(const Camera& camera) const;
    void DrawModel(Renderer& renderer, Camera& camera);
    static void Fill(DrawItem& item, Camera& camera);
    void ApplyEffects(Camera& camera);
    void CaptureImage(Camera& camera, const Ref<RenderTexture>& image);  // copies what the camera has drawn so far
    static void NotifyVisibility();

    DrawList& m_list;
};
