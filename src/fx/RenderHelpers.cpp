/*
 * Small components adjust materials or transforms. SetRenderQ replaces the first material by a
 * copy that it later destroys, XM_RotateEffect sets the queue whenever its object is about to be
 * drawn, ShieldMats swaps whole materials, and TT writes back the transforms saved in Start.
 */
#include "fx/RenderHelpers.h"

#include "hotpatch/Hotfix.h"
#include "platform/render/Particles.h"

// ---- The render queue
void SetRenderQ::Start() {
    HOTFIX(Start);
    Ref<Renderer> renderer = node().Get<Renderer>();
    // The particles' own renderer is used only if the node has none.
    if (Ref<Particles> particles = node().Get<Particles>(); !renderer && particles) renderer = particles->renderer;
    if (!renderer || renderer->materials.empty() || !renderer->materials.front()) return;
    mMat = renderer->materials.front()->Copy();
    mMat->queue = renderQueue;
    renderer->materials.front() = mMat;
}

void SetRenderQ::OnDestroy() {
    HOTFIX(OnDestroy);
    if (mMat) mMat->Destroy();
}

// ---- Rotation
void XM_RotateEffect::Start() {
    HOTFIX(Start);
    if (Ref<Renderer> renderer = node().Get<Renderer>()) m_Materials = renderer->OwnMaterials();
}

void XM_RotateEffect::Update() {
    HOTFIX(Update);
    const auto axis = static_cast<int>(m_RotateAxis);
    // A value outside the enum would index past the three components of the vector.
    if (axis < 0 || axis > 2) return;
    Vec3 around(0);
    around[axis] = 1;
    // At 90 degrees per second, a frame of 0.02 seconds turns the node by 1.8 degrees.
    node().Turn(around, m_Speed * Clock::delta);
}

void XM_RotateEffect::OnNotice(Notice notice, const Args& args) {
    HOTFIX(OnNotice, notice, args);
    if (notice != Notice::WillRenderObject) return;
    for (const Ref<Material>& material : m_Materials)
        if (material) material->queue = m_RenderQueue;
}

// ---- The shield
static void SetMaterial(const Ref<Renderer>& renderer, const Ref<Material>& material) {
    if (!renderer) return;
    // front() needs an element, so an empty list gets a slot first.
    if (renderer->materials.empty()) renderer->materials.emplace_back();
    renderer->materials.front() = material;
}

void ShieldMats::SetGray(bool isGray) {
    HOTFIX(SetGray, isGray);
    SetMaterial(shield, isGray ? grayShield : normalShield);
    for (const Ref<Renderer>& star : stars) SetMaterial(star, isGray ? grayStar : normalStar);
}

// ---- Fixed children
void TT::Start() {
    HOTFIX(Start);
    // The list is filled only here, so children added later move with the node.
    for (Node* child : node().Children()) m_children.push_back({child, child->Pos(), child->Rot(), child->LocalScale()});
}

void TT::Update() {
    HOTFIX(Update);
    // Repeated in each frame, since a moving parent carries its children along.
    for (const ChildTransform& saved : m_children) {
        if (!saved.child) continue;
        saved.child->SetPos(saved.pos);
        saved.child->SetRot(saved.rot);
        saved.child->SetLocalScale(saved.scale);
    }
}
