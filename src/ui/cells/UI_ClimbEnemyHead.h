#pragma once
#include "ui/UIBaseItem.h"

struct EnemyData;

// The head of an enemy: with the stars that it has there, and grey once it is dead.
class UI_ClimbEnemyHead : public UIBaseItem {
    FIELDS(UI_ClimbEnemyHead, UIBaseItem, mHeadIcon, mFramebk, mStars, mCampyIcon, mLevel)
public:
    void SetHead(int heroTabId, int level, int star);
    void SetHeadDead(int heroTabId, int level, int star, int dead);  // dead: 1
    void SetStars(int starLevel);

private:
    Ref<Image> mHeadIcon, mFramebk, mCampyIcon;
    std::array<Ref<Image>, 5> mStars;
    Ref<Text> mLevel;
};

Ptr<const EnemyData> FirstEnemy(int group);  // stands for all of them; none in an unknown group
void ShowEnemies(std::span<const Ref<UI_ClimbEnemyHead>> heads, int group);  // by place; those of empty places are hidden
