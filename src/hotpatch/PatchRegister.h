#pragma once
#include "platform/scene/Component.h"
#include "platform/script/ScriptDomain.h"

// Gives a patch access to the client: to all classes, to callbacks with the usual signatures, and to Component as a base class.
// Patches can pass a coroutine as a Routine, a function as a callback, and a table as a list, record or message:
//
//     local hero = GameManager.PlayerData().m_Roles[1]
//     local name = _G["TableWrapper<HeroData>"].Instance:GetData(hero.m_tabId).Name
//     GameManager.GameNet():RegisterDelegate(6000, function(msg) print(#msg.list, msg.list[1].name) end)
//     NetGameManager.sendmsg(6001, { ids = { hero.m_tabId } })
//     UIManager.ShowUIForms(25, { 1, 5419, function() print("confirmed") end })  -- a message box with the text 5419
//     UIManager.RefreshUIForms(18, { 99, int64(500) })  -- lists keep the type of a number; there is also float(1)
//     local window = UI_BagPanel.Instance  -- the open window
//     LoadAsset("Assets/Prefabs/UI/Prize.prefab", function(template) Global.AddChildUI(window:node(), template) end)
//     window.m_Close:SetActive(false)  -- see PatchScene.cpp for the methods of nodes and components
//     pressOK:Call()  -- a callback that the client has passed to the patch
struct PatchBindingRegister {
    static void RegisterBindings(ScriptDomain& domain);
};

// Lets the classes of a patch derive from Component.
struct PatchAdapterRegister {
    static void RegisterAdapters(ScriptDomain& domain);
};

// Lets a patch pass functions as callbacks.
struct PatchDelegateRegister {
    static void Register(ScriptDomain& domain);

    struct Signatures {  // adds the signatures of a subsystem; registers itself before main()
        explicit Signatures(void (*itsAdd)(ScriptDomain& domain));
        void (*add)(ScriptDomain& domain);
        const Signatures* next;
    };
};

// The component that represents an object of a patch on a node. It calls these methods of the object, if they exist: Awake,
// OnEnable, Start, Update, LateUpdate, OnWillRenderObject, OnDisable, OnDestroy. In a patch: AddComponent(node, HP_Ticker)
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
        std::unordered_map<std::string, ScriptFunction> m_methods;  // a cache, which also remembers missing methods
    };
};
