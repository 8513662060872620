#pragma once
#include <cstddef>
#include <string>

struct GuildSkillData;

// What a skill adds to its attribute `entry` at a level: "+30", "+1.06", "+12.5%".
std::string SkillValue(const GuildSkillData& skill, std::size_t entry, int level);
