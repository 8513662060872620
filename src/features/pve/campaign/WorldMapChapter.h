#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

enum class ChapterNodeShowState { Show, Hide };
enum class ChapterNodeStateType { Lock, Active };

// One chapter on the world map: open or under clouds, and marked when the player idles there or has got that far.
class UI_WorldNodeBtn : public Component {
    FIELDS(UI_WorldNodeBtn, Component, mPoints, mChapterName, mCloud, mMinePos, LastMapIcon, mBtn, mLock)
    OPTIONAL_FIELDS(UI_WorldNodeBtn, mChapterIndex, mCurDifficulty, mTabId, mIsMineChapter)
public:
    Slot<int> OnSendChapter;  // the first stage of a chapter that the player may go to
    int mChapterIndex = 0;  // on the way, from 1
    int mCurDifficulty = 1;
    int mTabId = 0;  // its first stage
    bool mIsMineChapter = false;  // the player idles here

    void UpdateUI();
    void UpdateDifficulty(int diff);
    void SetShow(bool show);
    void ClickBtn();
    int CurChapter() const;  // counted over all difficulties
    int DelayNum(int mapId) const;

    void Awake() override;

private:
    void ShowMarks();
    void ShowState();
    void SetState(ChapterNodeStateType state);
    void SetCloud(int density);
    void SetBattleBtnEffect(bool on);

    std::vector<Ref<Image>> mPoints;  // the way to the next one
    Ref<Text> mChapterName;
    Ref<Image> mCloud, mMinePos, LastMapIcon;
    Ref<Button> mBtn;
    Ref<Node> mLock;
    ChapterNodeShowState mCurNodeShowState = ChapterNodeShowState::Show;
    ChapterNodeStateType mCurNodeState = ChapterNodeStateType::Lock;
    TweenRef tweener, mySequence;
};
