#pragma once
#include "platform/scene/Node.h"

// An event of a template's component calls a method by name: of the nearest component on its node or above that has it.
struct MethodBinding : Binding {
    Ref<Component> from;
    const ClassInfo* type = nullptr;  // only of this class
    std::string method;
    Args arguments;  // come before those of the event

    void Call(const Args& offered) const override;
    std::shared_ptr<const Binding> For(FunctionRef<RefBase(const RefBase&)> handle) const override;
};
