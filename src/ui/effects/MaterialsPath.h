#pragma once

// Paths of the materials that windows and cells share.
struct MaterialsPath {
    static constexpr const char* GrayMatMask = "Assets/ArtRes/Materials/GrayMatMask.mat";  // greyed out
    static constexpr const char* ColoredMatMask = "Assets/ArtRes/Materials/ColoredMatMask.mat";  // normal colours
    static constexpr const char* Flowlightting = "Assets/ArtRes/Materials/Flowlightting.mat";
    static constexpr const char* GuidMak = "Assets/ArtRes/Materials/GuidMak.mat";
};
