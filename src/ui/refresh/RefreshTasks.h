#pragma once

// What the windows of feats and of daily tasks are asked to show anew: everything, or the record that comes with it.
enum class RefreshAchievement { RefreshAll, RefreshOne };
enum class RefreshDailyTask { RefreshAll, RefreshOne };
