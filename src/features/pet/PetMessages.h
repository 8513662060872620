#pragma once
#include "net/MessageHandler.h"

// A pet has begun anew: what it had cost comes back, and stays here for the window to show.
struct PetReborn : MessageHandler {
    struct ItemInfo {
        int m_TabId = 0, m_Num = 0;
    };
    static inline std::vector<ItemInfo> m_itemlist;
    void Execute(JsonData& msg) override;
};
