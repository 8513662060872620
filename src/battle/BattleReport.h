#pragma once
#include "core/json/JsonLists.h"
#include "data/records/BattleRecords.h"

// A battle report is the server's whole account of one fight; the client only plays it. Keys are read where they are
// used; one that is missing ends the playback with the result. Those in brackets may be missing.
//
//     formations  ourArmies, enemies: units {id, actor, mhp, hp, mp, lv, (enmid)}; (apet), (dpet): pets
//     process     entries, played one after the other:
//                   {skill, sender, receivers}  a unit uses a skill
//                   {petmp}                     the energy of our pet
//                   {receivers}                 buffs at work
//                 each also with (round), (step), and (assists): skills of others at the same time
//     receivers   {id, (damage), (crit), (cure), (buff), (hp), (relive), (mp), (block), (reliveHp)}
//     buff        {id, (val)}: 0 has it, 1 stole it, -1 lost it to a thief; without it: missed
//     result      victory, (agid), (dgid): the bonuses of both sides' camps
//                 stat: ourArmies, enemies {id, hp, actor, damage, cure, (star)}; (apet), (dpet) {id, damage, cure}
//
// Units stand on the positions 0 to 5 (ours) and 6 to 11 (theirs); pets are 20 and 26.
namespace BattleReport {
enum : int { OurPet = 20, EnemyPet = 26, FirstEnemy = 6 };

// A unit as the fight begins.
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
