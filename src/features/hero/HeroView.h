#pragma once

// The pages and overlays of the hero window. Patches use their numbers.
enum class HeroView {
    Attributes,
    Equipment,
    Chooser,  // the list of equipment to choose from
    Crystal,
    GradeUp = 5,
    GradeUpDone,
    Star,
    StarUpMaterials,
    StarUpDone,
    Comments
};
