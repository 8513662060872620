#include "hotpatch/PatchRegister.h"
#include "loading/LoadManager.h"

// Lets patches load an asset by its path, without a class. LoadManager.UnLoadAsset(path) releases it.
//
//     LoadAsset("Assets/Prefabs/UI/Prize.prefab", function(template) Global.AddChildUI(window:node(), template) end)

static Value LoadAsset(const Args& arguments) {
    const auto arrived = arguments.at(1).As<ScriptFunction>();
    LoadManager::LoadAsset<Asset>(arguments.at(0).As<std::string>(),
                                  {CallbackOwner(arrived), ToFunction<void, Ref<Asset>>(arrived)});
    return {};
}

static const PatchDelegateRegister::Signatures kLoads([](ScriptDomain& domain) {
    domain.Global("LoadAsset", NativeFunction(LoadAsset));
});
