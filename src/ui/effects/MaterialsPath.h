#pragma once

// The materials that pictures of windows and cells share.
struct MaterialsPath {
    static constexpr const char* GrayMatMask = "Assets/ArtRes/Materials/GrayMatMask.mat";  // locked, used up
    static constexpr const char* ColoredMatMask = "Assets/ArtRes/Materials/ColoredMatMask.mat";  // as usual again
    static constexpr const char* Flowlightting = "Assets/ArtRes/Materials/Flowlightting.mat";
    static constexpr const char* GuidMak = "Assets/ArtRes/Materials/GuidMak.mat";
};
