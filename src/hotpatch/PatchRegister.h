#pragma once
#include "platform/scene/Component.h"
#include "platform/script/ScriptDomain.h"

// What a patch may use of the client: all its classes, callbacks of the usual shapes, and a component to derive from.
// A coroutine of a patch serves as a step routine by itself, a function as a callback, a table as a list, record or message:
//
//     local hero = GameManager.PlayerData().m_Roles[1]
//     local name = _G["TableWrapper<HeroData>"].Instance:GetData(hero.m_tabId).Name
//     GameManager.GameNet():RegisterDelegate(6000, function(msg) print(#msg.list, msg.list[1].name) end)
//     NetGameManager.sendmsg(6001, { ids = { hero.m_tabId } })
//     UIManager.ShowUIForms(25, { 1, 5419, function() GameConfigData.playerMaxLevel = 120 end })
//     UIManager.RefreshUIForms(18, { 99, int64(500), … })  -- lists keep the kind of a number; there is float(1), too
//     local window = UI_BagPanel.Instance  -- the one that is open
//     LoadAsset("Assets/Prefabs/UI/Prize.prefab", function(template) Global.AddChildUI(window:node(), template) end)
//     window.m_Close:SetActive(false)  -- what else nodes and components do stands in PatchScene.cpp
//     pressOK:Call()  -- a callback that the client has handed over
struct PatchBindingRegister {
    static void RegisterBindings(ScriptDomain& domain);
};
struct PatchAdapterRegister {
    static void RegisterAdapters(ScriptDomain& domain);
};
struct PatchDelegateRegister {
    static void Register(ScriptDomain& domain);

    struct Shapes {  // what a subsystem adds to them, linked before main()
        explicit Shapes(void (*itsAdd)(ScriptDomain& domain));
        void (*add)(ScriptDomain& domain);
        const Shapes* next;
    };
};

// Stands on a node for a patch's object, and calls those of its methods that are there: Awake, OnEnable, Start, Update,
// LateUpdate, OnWillRenderObject, OnDisable, OnDestroy. In a patch: AddComponent(node, HP_Ticker)
struct BehaviourAdapter {
    class Adaptor : public Component {
        FIELDS(Adaptor, Component)
    public:
        Adaptor();
        void Awake() override;
        void OnEnable() override;
        void Start() override;
        void Update() override;
        void LateUpdate() override;
        void OnDisable() override;
        void OnDestroy() override;
        void OnNotice(Notice notice, const Args& arguments) override;
        const ScriptTable& ILInstance() const;

    private:
        void Forward(const std::string& method);
        ScriptTable instance;
        std::unordered_map<std::string, ScriptFunction> m_methods;  // looked up once, found or not
    };
};
