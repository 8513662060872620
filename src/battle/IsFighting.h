#pragma once

bool IsFighting();  // also while the battlefield is still loading
