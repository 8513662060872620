#pragma once

// The roles of a guild's members, as in PlayerGuildBaseData::mPlayerIdentity. Players without a guild have the value 0.
enum GuildIdentity { kGuildLeader = 1, kGuildOfficer, kGuildMember };
