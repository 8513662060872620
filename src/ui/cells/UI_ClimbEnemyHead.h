#pragma once
#include "ui/UIBaseItem.h"

struct EnemyData;

// The head of an enemy with its level and stars, grey if the enemy is dead.
class UI_ClimbEnemyHead : public UIBaseItem {
    FIELDS(UI_ClimbEnemyHead, UIBaseItem, mHeadIcon, mFramebk, mStars, mCampyIcon, mLevel)
public:
    void SetHead(int heroTabId, int level, int star);
    void SetHeadDead(int heroTabId, int level, int star, int dead);  // `dead` is 1 for a dead enemy
    void SetStars(int starLevel);

private:
    Ref<Image> mHeadIcon, mFramebk, mCampyIcon;
    std::array<Ref<Image>, 5> mStars;
    Ref<Text> mLevel;
};

Ptr<const EnemyData> FirstEnemy(int group);  // the enemy that represents the group; null if the group is unknown
void ShowEnemies(std::span<const Ref<UI_ClimbEnemyHead>> heads, int group);  // ordered by position; empty positions are hidden
