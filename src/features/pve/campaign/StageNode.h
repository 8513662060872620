#pragma once
#include "data/tables/StageTables.h"
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

// One stage on the way through a map: passed, the furthest one, or still locked. The furthest one pulses until it is beaten.
class UI_BattleLevelNodeItem : public UIBaseItem {
    FIELDS(UI_BattleLevelNodeItem, UIBaseItem, mLevelBtn, mLight, mLastNodeLight, FingerPoint, m_LevelDesc, mPassObj, mLastObj,
           mLockObj)
public:
    Slot<int> OnClickLevelNodeBtn;  // the id of a stage that may be played

    void SetItemData(Ptr<const MapStageData> stage);
    void SetNodeState(int curId);

    void Awake() override;

private:
    void OnClickLevelFunc();
    void TellWhyLocked(bool highEnough, bool reached);

    Ref<Button> mLevelBtn;
    Ref<Image> mLight;  // on the idle stage
    Ref<Image> mLastNodeLight, FingerPoint;
    Ref<Text> m_LevelDesc;
    Ref<Node> mPassObj, mLastObj, mLockObj;
    TweenRef m_here;  // answers a press there
    TweenRef mySequence, mySequence2;  // the light goes out, and comes back
    Ptr<const MapStageData> mItemData;
};
