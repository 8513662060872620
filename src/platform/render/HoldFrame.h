#pragma once

// While one exists, the window keeps showing the last frame, for a few frames at most. It is used where something would be
// missing from the next frame, such as a window that is still loading.
class HoldFrame {
public:
    HoldFrame() { ++s_count; }
    HoldFrame(const HoldFrame&) = delete;
    ~HoldFrame() { --s_count; }
    static bool Active() { return s_count > 0; }

private:
    static inline int s_count = 0;
};
