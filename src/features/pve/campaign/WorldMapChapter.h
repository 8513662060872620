#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

enum class ChapterNodeShowState { Show, Hide };
enum class ChapterNodeStateType { Lock, Active };

// A chapter on the world map. Locked chapters are covered by clouds. Marks show the chapters of the idle and the furthest stage.
class UI_WorldNodeBtn : public Component {
    FIELDS(UI_WorldNodeBtn, Component, mPoints, mChapterName, mCloud, mMinePos, LastMapIcon, mBtn, mLock)
    OPTIONAL_FIELDS(UI_WorldNodeBtn, mChapterIndex, mCurDifficulty, mTabId, mIsMineChapter)
public:
    Slot<int> OnSendChapter;  // called with the chapter's first stage if the chapter is open and the player does not idle there
    int mChapterIndex = 0;  // within the difficulty, from 1
    int mCurDifficulty = 1;
    int mTabId = 0;  // the chapter's first stage
    bool mIsMineChapter = false;  // the chapter contains the idle stage

    void UpdateUI();
    void UpdateDifficulty(int diff);
    void SetShow(bool show);
    void ClickBtn();
    int CurChapter() const;  // the chapter's number across all difficulties
    int DelayNum(int mapId) const;  // the last chapter with thin clouds, for a player who has reached chapter `mapId`

    void Awake() override;

private:
    void ShowMarks();
    void ShowState();
    void SetState(ChapterNodeStateType state);
    void SetCloud(int density);
    void SetBattleBtnEffect(bool on);

    std::vector<Ref<Image>> mPoints;  // the path to the next chapter
    Ref<Text> mChapterName;
    Ref<Image> mCloud;
    Ref<Image> mMinePos;  // marks the chapter of the idle stage
    Ref<Image> LastMapIcon;  // marks the chapter of the furthest stage
    Ref<Button> mBtn;
    Ref<Node> mLock;
    ChapterNodeShowState mCurNodeShowState = ChapterNodeShowState::Show;
    ChapterNodeStateType mCurNodeState = ChapterNodeStateType::Lock;
    TweenRef tweener;  // moves mMinePos
    TweenRef mySequence;  // moves LastMapIcon
};
