#pragma once
#include "net/MessageHandler.h"

// Handlers of the responses to composing and decomposing heroes, and to summons at the prophet tree. Each keeps the received
// items: the last two for their windows, ComposeRole for patches.
struct ComposeRole : MessageHandler {
    struct ItemInfo {
        FIELDS(ItemInfo, void, m_TabId, m_Num)
        int m_TabId = 0, m_Num = 0;
    };

    static inline std::vector<ItemInfo> m_itemlist;
    void Execute(JsonData& msg) override;
};

struct DecomposeHero : MessageHandler {
    using ItemInfo = ComposeRole::ItemInfo;
    static inline std::vector<ItemInfo> m_itemlist;
    void Execute(JsonData& msg) override;
};

struct HeroSummon : MessageHandler {
    struct ItemLists {
        FIELDS(ItemLists, void, m_TabIdList, m_NumList)
        std::vector<int> m_TabIdList, m_NumList;
    };

    static inline ItemLists m_itemlist;
    void Execute(JsonData& msg) override;
};
