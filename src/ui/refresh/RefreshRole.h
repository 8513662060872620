#pragma once

// What the hero window has to update: the first argument of UIManager::RefreshUIForms for Role. Some need further arguments:
enum class RefreshRole {
    LevelUp,
    Equipment,
    StarUp,  // new guid of the hero, view to redraw
    GradeUp,  // view to redraw, guid of the hero
    Select,  // guid
    Lock,  // guid, 1 if the hero is locked now
    Replaced,  // guid of the new hero
    OpenComments,
    Comments,
    HeroLiked,
    CommentLiked,  // id of the comment
    Record,  // guid of the hero whose attributes have changed; none: all heroes
    Refused  // the server has refused a new level or grade
};
