#include "hotpatch/PatchInvoker.h"

#include "platform/base/Log.h"

void PatchInvoker::TryInvokeMethod(const std::string& typeName, const std::string& methodName) {
    if (invoke) return invoke(typeName, methodName);
    Log::Warning("Invoke " + typeName + "." + methodName + " Failed for " + typeName + " is null");  // no patch: nothing is wrong
}
