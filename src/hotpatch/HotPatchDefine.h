#pragma once

// The classes that the client looks for in a patch.
struct HotPatchClassDefine {
    static constexpr const char* HPClass_GameManager = "HotPatchProj.HP_GameManager";
    static constexpr const char* HPClass_LoginManager = "HotPatchProj.HP_LoginManager";
    static constexpr const char* HPClass_NetGameManager = "HotPatchProj.HP_NetGameManager";
    static constexpr const char* HPClass_TableManager = "HotPatchProj.HP_TableManager";
};

// The functions that it calls in these classes, and in windows, components and skills that are implemented by a patch.
struct HotPatchFunctionDefine {
    static constexpr const char* HPFunction_Init = "Init";
    static constexpr const char* HPFunction_Update = "Update";
    static constexpr const char* HPFunction_Release = "Release";
    static constexpr const char* HPFunction_RegisterAllDelegate = "PatchRegisterAllDelegate";
    static constexpr const char* HPFunction_RegisterAllWaitid = "PatchRegisterAllWaitid";
    static constexpr const char* HPFunction_LoadTables = "PatchLoadTables";
    static constexpr const char* HPFunction_OnAwake = "OnAwake";
    static constexpr const char* HPFunction_OnInitedData = "OnInitedData";
    static constexpr const char* HPFunction_OnRefreshData = "OnRefreshData";
    static constexpr const char* HPFunction_OnClose = "OnClose";
    static constexpr const char* HPFunction_OnHiding = "OnHiding";
    static constexpr const char* HPFunction_OnDisplay = "OnDisplay";
    static constexpr const char* HPFunction_OnReconnect = "OnReconnect";
    static constexpr const char* HPFunction_OnInvoke = "OnInvoke";
    static constexpr const char* HPFunction_Awake = "Awake";
    static constexpr const char* HPFunction_Start = "Start";
    static constexpr const char* HPFunction_OnEnable = "OnEnable";
    static constexpr const char* HPFunction_OnDisable = "OnDisable";
    static constexpr const char* HPFunction_OnDestroy = "OnDestroy";
    static constexpr const char* HPFunction_SkillConstruct = "Construct";
    static constexpr const char* HPFunction_SkillDo = "Do";
    static constexpr const char* HPFunction_SkillDoOnFirst = "DoOnFirst";
};

// The attributes with which a patch marks replacements of the client's methods, and how the names of their slots begin.
struct HotPatchReplaceDefine {
    static constexpr const char* HPReplaceFunctionPrefix = "__Hotfix_";
    static constexpr const char* HPReplaceTypeAttribute = "HotPatchProj.HP_ReplaceType";
    static constexpr const char* HPReplaceFunctionAttribute = "HotPatchProj.HP_ReplaceFunction";
};
