#include "platform/assets/MethodBinding.h"

void MethodBinding::Call(const Args& eventArguments) const {
    if (!from) return;
    Args all = arguments;
    all.insert(all.end(), eventArguments.begin(), eventArguments.end());
    for (Node* node = &from->node(); node; node = node->Parent().get())
        for (Component* c : node->Components())
            if ((!type || FindClass(typeid(*c))->Is(*type)) && CallNamed(*c, method, all)) return;
    Log::Error(from->node().name + ": nothing at or above it has the method " + method);
}

std::shared_ptr<const Binding> MethodBinding::For(FunctionRef<RefBase(const RefBase&)> handle) const {
    auto copy = std::make_shared<MethodBinding>(*this);
    copy->from = Ref<Component>(handle(from));
    return copy;
}
