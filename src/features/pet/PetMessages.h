#pragma once
#include "features/hero/HeroGains.h"

// A pet has begun anew: what it had cost comes back, and stays here for the window to show.
struct PetReborn : MessageHandler {
    using ItemInfo = ComposeRole::ItemInfo;
    static inline std::vector<ItemInfo> m_itemlist;
    void Execute(JsonData& msg) override;
};
