#pragma once
#include "data/tables/StageTables.h"
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

// A stage in the list of a map's stages: passed, the furthest one, or locked. The light of the furthest stage pulses until the
// stage has been cleared.
class UI_BattleLevelNodeItem : public UIBaseItem {
    FIELDS(UI_BattleLevelNodeItem, UIBaseItem, mLevelBtn, mLight, mLastNodeLight, FingerPoint, m_LevelDesc, mPassObj, mLastObj,
           mLockObj)
public:
    Slot<int> OnClickLevelNodeBtn;  // called with the stage's id if the stage is open and not the idle one

    void SetItemData(Ptr<const MapStageData> stage);
    void SetNodeState(int curId);

    void Awake() override;

private:
    void OnClickLevelFunc();
    void ShowUnlockConditions(bool highEnough, bool reached);

    Ref<Button> mLevelBtn;
    Ref<Image> mLight;  // marks the idle stage
    Ref<Image> mLastNodeLight;  // pulses on the furthest stage
    Ref<Image> FingerPoint;  // shows new players where to continue
    Ref<Text> m_LevelDesc;
    Ref<Node> mPassObj, mLastObj, mLockObj;  // shown for a passed stage, the furthest one, and a locked one
    TweenRef m_clickPulse;  // plays when the idle stage is clicked
    TweenRef mySequence;  // fades mLastNodeLight out
    TweenRef mySequence2;  // fades mLastNodeLight in
    Ptr<const MapStageData> mItemData;
};
