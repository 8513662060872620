#pragma once
#include <functional>

#include "platform/base/Event.h"
#include "platform/base/Method.h"
#include "platform/base/Routine.h"

class Node;
struct Layout;

// What Component::OnNotice reports.
// clang-format off
enum class Notice {
    ApplicationFocus, ApplicationPause, ApplicationQuit,
    BeforeTransformParentChanged, TransformParentChanged, TransformChildrenChanged,
    RectTransformDimensionsChange, RectTransformRemoved, CanvasGroupChanged,
    BecameVisible, BecameInvisible, WillRenderObject, RenderObject,
    PreCull, PreRender, PostRender, RenderImage,
    MouseDown, MouseDrag, MouseUp, MouseUpAsButton, MouseEnter, MouseOver, MouseExit,
    // Never sent by the engine itself, only by explicit calls of Node::Notify.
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

// Base class of everything that is attached to a node: the engine's own components as well as the client's windows, cells and
// actors. The engine calls the virtual methods below.
struct Component : Object {
    FIELDS(Component, void)
public:
    Component();
    ~Component() override;

    Node& node() const;  // throws if the node has been destroyed
    Layout& layout() const;
    void SetActive(bool active);  // activates or deactivates the whole node

    bool Enabled() const { return m_enabled; }
    void SetEnabled(bool enabled);  // only this component, whether or not its node is active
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
    // Called on a copy once its FIELDS have been copied, to copy any other state. `handle` redirects a reference from the
    // original tree to the copied one.
    virtual void OnCopied(const Component& /*original*/, FunctionRef<RefBase(const RefBase&)> /*handle*/) {}

    virtual bool Takes(Pointer::Kind) const { return false; }
    virtual bool Hit(Vec2) const { return true; }  // false: pointer events pass through this node and all nodes below it
    virtual void OnPointer(Pointer::Kind, PointerData&) {}

    // The routine stops when the component is destroyed or its node becomes inactive. On an inactive node it is not started, and
    // an error is logged.
    RoutineRef StartRoutine(Routine routine);
    void StopRoutine(const RoutineRef& routine) { routine.Stop(); }
    void StopRoutines();

    // Calls the method after `first` game seconds, then every `period` seconds (0: only once), also while the node is inactive.
    template <class T>
    void Call(void (T::*method)(), double first, double period = 0) {
        AddCall(CallKey(method), [this, method] { (static_cast<T*>(this)->*method)(); }, first, period);
    }
    void Call(std::string_view method, double first, double period = 0);
    void Call(std::function<void()> f, double first, double period = 0) { AddCall({}, std::move(f), first, period); }
    template <class T>
    void CancelCall(void (T::*method)()) {
        CancelCalls(CallKey(method));
    }
    void CancelCall(std::string_view method) { CancelCalls(method); }
    template <class T>
    bool CallPending(void (T::*method)()) const {
        return HasCall(CallKey(method));
    }
    bool CallPending(std::string_view method) const { return HasCall(method); }

private:
    friend class Node;
    friend struct Frame;

    // The bytes of a pointer to a method, by which its call is found again.
    template <class T>
    static std::string_view CallKey(void (T::* const& method)()) {
        return {reinterpret_cast<const char*>(&method), sizeof method};
    }
    void AddCall(std::string_view key, std::function<void()> f, double first, double period);
    void CancelCalls(std::string_view key);
    bool HasCall(std::string_view key) const;
    void CallAwake();
    void UpdateRunning();  // calls OnEnable or OnDisable if the component should start or stop running

    Node* m_node = nullptr;
    std::vector<RoutineRef> m_routines;
    bool m_enabled = true, m_awake = false, m_started = false, m_running = false;
    unsigned char m_listed = 0;  // bit set of the Frame::HookLists that contain this component
};

// Components of a class with a lower number are started and updated earlier; the default is 0. Within the same number the one
// that was enabled first comes first.
#define UPDATE_ORDER(Class, n) static const bool order_##Class = SetUpdateOrder(typeid(Class), n)
bool SetUpdateOrder(const std::type_info& type, int order);  // returns true
