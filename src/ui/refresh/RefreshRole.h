#pragma once

// What the hero window is to do: the first argument of UIManager::RefreshUIForms for Role.
enum class RefreshRole {
    LevelUp,
    Equipment,
    StarUp,  // guid of the hero after it, view to redraw
    GradeUp,  // view to redraw
    Select,  // guid
    Lock,  // guid, 1 when it is locked now
    Replaced,  // guid of the hero in its place
    OpenComments,
    Comments,
    HeroLiked,
    CommentLiked,  // its id
    Record  // guid of the hero whose values have come anew; without one, those of all
};
