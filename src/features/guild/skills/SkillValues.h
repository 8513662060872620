#pragma once
#include <cstddef>
#include <string>

struct GuildSkillData;

// Returns the bonus to a skill's attribute `entry` at a level, for example "+30", "+1.06" or "+12.5%".
std::string SkillValue(const GuildSkillData& skill, std::size_t entry, int level);
