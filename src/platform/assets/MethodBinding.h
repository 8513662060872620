#pragma once
#include "platform/scene/Node.h"

// Lets an event in a template call a method by its name, on the nearest component that has it, from the event's node upwards.
struct MethodBinding : Binding {
    Ref<Component> from;
    const ClassInfo* type = nullptr;  // if set, only components of this class are called
    std::string method;
    Args arguments;  // passed before the event's own arguments

    void Call(const Args& eventArguments) const override;
    std::shared_ptr<const Binding> For(FunctionRef<RefBase(const RefBase&)> handle) const override;
};
