#pragma once

bool IsFighting();  // true in the battle scene and while it is loading
