#pragma once

// How far a feat or a daily task has come, as the servers count it.
enum TaskState { RewardWaits, NotDone, RewardTaken };
