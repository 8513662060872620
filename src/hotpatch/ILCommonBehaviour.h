#pragma once
#include "hotpatch/RefHelp.h"
#include "platform/scene/Component.h"

// The notifications that are forwarded to the patch, in addition to Start, Update and the like.
// clang-format off
#define IL_NOTICES(X) \
    X(ApplicationFocus) X(ApplicationPause) X(ApplicationQuit) X(AnimatorIK) X(AnimatorMove) X(AudioFilterRead) X(BecameVisible) \
    X(BecameInvisible) X(WillRenderObject) X(RenderObject) X(PreCull) X(PreRender) X(PostRender) X(RenderImage) X(BeforeTransformParentChanged) \
    X(TransformParentChanged) X(TransformChildrenChanged) X(RectTransformDimensionsChange) X(RectTransformRemoved) X(CanvasGroupChanged) \
    X(CollisionEnter) X(CollisionStay) X(CollisionExit) X(CollisionEnter2D) X(CollisionStay2D) X(CollisionExit2D) X(TriggerEnter) X(TriggerStay) \
    X(TriggerExit) X(TriggerEnter2D) X(TriggerStay2D) X(TriggerExit2D) X(ControllerColliderHit) X(JointBreak) X(JointBreak2D) \
    X(ParticleCollision) X(ParticleTrigger) X(MouseDown) X(MouseDrag) X(MouseUp) X(MouseUpAsButton) X(MouseEnter) X(MouseOver) X(MouseExit) \
    X(ConnectedToServer) X(Validate)
// clang-format on

#define IL_FIELDS(...) OPTIONAL_FIELDS(__VA_ARGS__)  // makes the preprocessor expand IL_NOTICES first

// A component that is implemented by a patch. Creates an object of the patch's class m_HotPatchClassName. In its OnAwake, the
// object sets the callbacks that it needs: `component.UpdateAction = function(component) … end`. If the class does not exist, the
// component does nothing.
class ILCommonBehaviour : public Component {
    FIELDS(ILCommonBehaviour, Component, m_HotPatchClassName)
#define X(notice) On##notice##Action,
    IL_FIELDS(ILCommonBehaviour, IL_NOTICES(X) StartAction, UpdateAction, LateUpdateAction, FixedUpdateAction, OnEnableAction,
              OnDisableAction, OnDestroyAction)
#undef X
public:
    void Awake() override;
    void OnEnable() override;
    void Start() override;
    void FixedUpdate() override;
    void Update() override;
    void LateUpdate() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnNotice(Notice notice, const Args& arguments) override;

    std::string m_HotPatchClassName;
    RefType m_HPILBaseItemRefType;
    ScriptFunction StartAction, UpdateAction, LateUpdateAction, FixedUpdateAction, OnEnableAction, OnDisableAction,
        OnDestroyAction;
#define X(notice) ScriptFunction On##notice##Action;
    IL_NOTICES(X)
#undef X

private:
    void Do(const ScriptFunction& action, const Args& arguments = {});
};
