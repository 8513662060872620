#pragma once
#include "core/json/JsonLists.h"
#include "data/records/BattleRecords.h"

// A battle report is the server's complete record of a fight; the client only plays it back. Keys are read where they are used.
// If one is missing, the playback ends and the result is shown. Keys in brackets are optional.
//
//     formations  ourArmies, enemies: units {id, actor, mhp, hp, mp, lv, (enmid)}; (apet), (dpet): pets
//     process     entries, played one after the other:
//                   {skill, sender, receivers}  a unit uses a skill
//                   {petmp}                     the energy of the player's pet
//                   {receivers}                 effects of active buffs
//                 each also with (round), (step), and (assists): simultaneous skills of other units
//     receivers   {id, (damage), (crit), (cure), (buff), (hp), (relive), (mp), (block), (reliveHp)}
//     buff        {id, (val)}: 0 received, 1 stolen by the receiver, -1 stolen from the receiver; without val: missed
//     result      victory, (agid), (dgid): the bonuses of both sides' camps
//                 stat: ourArmies, enemies {id, hp, actor, damage, cure, (star)}; (apet), (dpet) {id, damage, cure}
//
// Units have the positions 0 to 5 (the player's side) and 6 to 11 (the enemy's); pets have 20 and 26.
namespace BattleReport {
enum : int { OurPet = 20, EnemyPet = 26, FirstEnemy = 6 };

// A unit at the start of the fight.
struct Unit {
    explicit Unit(const JsonData& entry)
        : id(entry["id"]),
          actor(entry["actor"]),
          lv(entry["lv"]),
          enmid(ValueOr<int>(entry, "enmid")),
          mhp(entry["mhp"]),
          hp(entry["hp"]),
          mp(entry["mp"]) {}
    int id, actor, lv, enmid;
    std::int64_t mhp, hp, mp;
};

inline formationInfo ReadStatistics(const JsonData& row) {
    return {row["actor"], row["damage"], row["cure"], ValueOr<int>(row, "star")};
}

inline petInfo ReadPetStatistics(const JsonData& row) { return {row["id"], row["damage"], row["cure"]}; }
}  // namespace BattleReport
