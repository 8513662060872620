#pragma once
#include "features/hero/HeroGains.h"

// What a pet gains: the "type" of a PETLEVELUP request and its response.
enum PetGain : int { PetLevel = 1, PetGrade };

// The response to a pet's rebirth, which resets the pet and refunds its upgrades. Keeps the refunded items for the pets' window.
struct PetReborn : MessageHandler {
    using ItemInfo = ComposeRole::ItemInfo;
    static inline std::vector<ItemInfo> m_itemlist;
    void Execute(JsonData& msg) override;
};
