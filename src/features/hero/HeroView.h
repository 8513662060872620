#pragma once

// The pages and overlays of the hero window. It tells all of them which one to show.
enum class HeroView {
    Attributes,
    Equipment,
    Chooser,  // of equipment
    Crystal,
    GradeUp = 5,
    GradeUpDone,
    Star,
    StarUpMaterials,
    StarUpDone,
    Comments
};
