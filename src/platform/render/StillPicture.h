#pragma once

// While one exists, the window keeps showing the last frame, for a few frames at most. It is used where something would be
// missing from the next frame, such as a window that is still loading.
class StillPicture {
public:
    StillPicture() { ++s_count; }
    StillPicture(const StillPicture&) = delete;
    ~StillPicture() { --s_count; }
    static bool Wanted() { return s_count > 0; }

private:
    static inline int s_count = 0;
};
