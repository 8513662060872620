#pragma once
#include "platform/scene/Component.h"
#include "platform/script/ScriptDomain.h"

// What a patch may use of the client: all its classes, callbacks of the usual shapes, and a component to derive from.
// A coroutine of a patch serves as a step routine by itself.
struct PatchBindingRegister {
    static void RegisterBindings(ScriptDomain& domain);
};
struct PatchAdapterRegister {
    static void RegisterAdapters(ScriptDomain& domain);
};
struct PatchDelegateRegister {
    static void Register(ScriptDomain& domain);
};

// Stands on a node for a patch's object, and calls those of its methods that are there: Awake, OnEnable, Start, Update,
// LateUpdate, OnWillRenderObject, OnDisable, OnDestroy. In a patch: AddComponent(node, HP_Ticker)
struct BehaviourAdapter {
    class Adaptor : public Component {
        FIELDS(Adaptor, Component)
    public:
        Adaptor();
        void Awake() override { Forward("Awake"); }
        void OnEnable() override { Forward("OnEnable"); }
        void Start() override { Forward("Start"); }
        void Update() override { Forward("Update"); }
        void LateUpdate() override { Forward("LateUpdate"); }
        void OnDisable() override { Forward("OnDisable"); }
        void OnDestroy() override { Forward("OnDestroy"); }
        void OnNotice(Notice notice, const Args&) override {
            if (notice == Notice::WillRenderObject) Forward("OnWillRenderObject");
        }
        const ScriptTable& ILInstance() const { return instance; }

    private:
        void Forward(const char* method);
        ScriptTable instance;
        std::unordered_map<const char*, ScriptFunction> m_methods;  // looked up once, found or not
    };
};
