#pragma once

// While one lives, the window keeps the last picture, for a moment at most: the next would flash up with something missing.
class StillPicture {
public:
    StillPicture() { ++s_count; }
    StillPicture(const StillPicture&) = delete;
    ~StillPicture() { --s_count; }
    static bool Wanted() { return s_count > 0; }

private:
    static inline int s_count = 0;
};
