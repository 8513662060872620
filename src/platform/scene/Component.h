#pragma once
#include <functional>

#include "platform/base/Event.h"
#include "platform/base/Method.h"
#include "platform/base/Routine.h"

class Node;
struct Layout;

// clang-format off
enum class Notice {
    ApplicationFocus, ApplicationPause, ApplicationQuit,
    BeforeTransformParentChanged, TransformParentChanged, TransformChildrenChanged,
    RectTransformDimensionsChange, RectTransformRemoved, CanvasGroupChanged,
    BecameVisible, BecameInvisible, WillRenderObject, RenderObject,
    PreCull, PreRender, PostRender, RenderImage,
    MouseDown, MouseDrag, MouseUp, MouseUpAsButton, MouseEnter, MouseOver, MouseExit,
    // Raised only by Node::Notify.
    AnimatorIK, AnimatorMove, AudioFilterRead,
    CollisionEnter, CollisionStay, CollisionExit, CollisionEnter2D, CollisionStay2D, CollisionExit2D,
    TriggerEnter, TriggerStay, TriggerExit, TriggerEnter2D, TriggerStay2D, TriggerExit2D,
    ControllerColliderHit, JointBreak, JointBreak2D, ParticleCollision, ParticleTrigger, ConnectedToServer, Validate,
};
namespace Pointer {
enum Kind {
    Enter, Exit, Down, Up, Click, BeforeDrag, BeginDrag, Drag, EndDrag, Drop, Scroll, Select, UpdateSelect, Deselect, Move, Submit, Cancel,
    Count
};
}
// clang-format on
struct PointerData;

// A part of a node: what the engine calls, and what the client's windows, cells and actors are.
struct Component : Object {
    FIELDS(Component, void)
public:
    Component();
    ~Component() override;

    Node& node() const;  // throws once the node is gone
    Layout& layout() const;
    void SetActive(bool active);  // its node's

    bool Enabled() const { return m_enabled; }
    void SetEnabled(bool enabled);  // apart from the node's flag
    bool Running() const { return m_running; }  // enabled, on an active node

    virtual void Awake() {}
    virtual void OnEnable() {}
    virtual void Start() {}
    virtual void FixedUpdate() {}
    virtual void Update() {}
    virtual void LateUpdate() {}
    virtual void OnGui() {}
    virtual void OnDisable() {}
    virtual void OnDestroy() {}
    virtual void OnNotice(Notice, const Args&) {}
    // After its FIELDS were copied: for what else belongs to a copy. `handle` turns references into the copied tree.
    virtual void OnCopied(const Component& /*original*/, FunctionRef<RefBase(const RefBase&)> /*handle*/) {}

    virtual bool Takes(Pointer::Kind) const { return false; }
    virtual bool Hit(Vec2) const { return true; }  // false: it and all below are passed through
    virtual void OnPointer(Pointer::Kind, PointerData&) {}

    // Ends with the component, and as soon as its node becomes inactive.
    RoutineRef StartRoutine(Routine routine);
    void StopRoutine(const RoutineRef& routine) { routine.Stop(); }
    void StopRoutines();

    // After `first` game seconds, then every `period` (0: once). Goes on while the node is inactive.
    template <class T>
    void Call(void (T::*method)(), double first, double period = 0) {
        AddCall(
            {reinterpret_cast<const char*>(&method), sizeof method}, [this, method] { (static_cast<T*>(this)->*method)(); },
            first, period);
    }
    void Call(std::string_view method, double first, double period = 0);
    void Call(std::function<void()> f, double first, double period = 0) { AddCall({}, std::move(f), first, period); }
    template <class T>
    void CancelCall(void (T::*method)()) {
        DropCalls({reinterpret_cast<const char*>(&method), sizeof method});
    }
    void CancelCall(std::string_view method) { DropCalls(method); }
    template <class T>
    bool CallPending(void (T::*method)()) const {
        return HasCall({reinterpret_cast<const char*>(&method), sizeof method});
    }
    bool CallPending(std::string_view method) const { return HasCall(method); }

private:
    friend class Node;
    friend struct Frame;

    void AddCall(std::string_view key, std::function<void()> f, double first, double period);
    void DropCalls(std::string_view key);
    bool HasCall(std::string_view key) const;
    void Wake();
    void Refresh();  // brings OnEnable and OnDisable in line with the flags

    Node* m_node = nullptr;
    std::vector<RoutineRef> m_routines;
    bool m_enabled = true, m_awake = false, m_started = false, m_running = false;
    unsigned char m_listed = 0;  // the frame's lists that it stands in
};

void SetUpdateOrder(const std::type_info& type, int order);
// Components whose type has the lower number are called earlier; the default is 0, and of equals the older comes first.
#define UPDATE_ORDER(Class, n) static const bool order_##Class = (SetUpdateOrder(typeid(Class), n), true)
