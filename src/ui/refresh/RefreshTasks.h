#pragma once

// What the windows of achievements and daily tasks have to update: everything, or only the record that is passed along.
enum class RefreshAchievement { RefreshAll, RefreshOne };
enum class RefreshDailyTask { RefreshAll, RefreshOne };
