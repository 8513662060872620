/*
 * Shows one stage as a button whose look depends on the player's progress. SetItemData must come
 * before a click, because it stores the stage that the click uses. A click on an open stage passes
 * its id on through OnClickLevelNodeBtn, one on the idle stage only starts a pulse, and one on a
 * locked stage shows the conditions for it.
 */
#include "features/pve/campaign/StageNode.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/tips/TitleContentTip.h"

static const S_LevelNode& Stages() { return Player().m_LevelNodeData; }
// Map 3, stage 12 gives 312. These ids sort by map and then by stage as long as stage numbers stay
// below 100.
static int NodeId(const MapStageData& stage) { return stage.MapId * 100 + stage.StageId; }  // as in S_LevelNode

void UI_BattleLevelNodeItem::Awake() {
    HOTFIX(Awake);
    mLevelBtn->onClick.Subscribe(this, &UI_BattleLevelNodeItem::OnClickLevelFunc);
    m_clickPulse = Tween::Scale(mLight->node(), 1.2F, 0.12).Loops(4, Loop::BackAndForth).Keep().Paused();
    mySequence = Sequence(this).Then(Tween::Fade(mLastNodeLight, 0, 1.5)).Wait(0.1).Keep().Paused();
    mySequence2 = Sequence(this).Then(Tween::Fade(mLastNodeLight, 1, 1.5)).Keep().Paused();
    // Each sequence starts the other when it ends, which makes an endless pulse: 1.5 s out, 0.1 s
    // of waiting and 1.5 s in.
    mySequence.OnEnd([this] { mySequence2.Restart(); });
    mySequence2.OnEnd([this] { mySequence.Restart(); });
}

void UI_BattleLevelNodeItem::SetItemData(Ptr<const MapStageData> stage) {
    HOTFIX(SetItemData, stage);
    mItemData = stage;
    m_LevelDesc->text = std::to_string(stage->MapId) + "-" + std::to_string(stage->StageId);
    mLevelBtn->node().name = "LevelBtn" + std::to_string(stage->StageId);  // guides find the button by this name
    SetNodeState(NodeId(*stage));
}

void UI_BattleLevelNodeItem::SetNodeState(int curId) {
    HOTFIX(SetNodeState, curId);
    constexpr int kLastStageWithHint = 1010;  // only new players need the finger that points at the next stage
    const S_LevelNode& stages = Stages();
    const int furthest = stages.SelfLastLevelNodeId();
    const int idle = stages.SelfHookLevelNodeId();
    const bool next = curId == furthest && stages.mLastLevelStatus == 0;
    // If the furthest stage is 305, then 304 counts as passed, 305 as the furthest and 306 as
    // locked, without its label.
    mPassObj->SetActive(curId < furthest);
    mLight->SetEnabled(curId == idle);
    mLastObj->SetActive(curId == furthest);
    mLockObj->SetActive(curId > furthest);
    m_LevelDesc->SetEnabled(curId <= furthest);
    const bool isNewPlayer = stages.mLastLevelId <= kLastStageWithHint;
    FingerPoint->SetEnabled(next && curId != idle && isNewPlayer && !Player().HasUnfinishedGuide());
    mLastNodeLight->SetEnabled(next);
    // Both must stop: one left running would restart the other at its end, and the light would
    // keep pulsing on a stage that is no longer next.
    mySequence.Pause();
    mySequence2.Pause();
    if (next) mySequence.Restart();
}

// ---- Player actions
void UI_BattleLevelNodeItem::OnClickLevelFunc() {
    HOTFIX(OnClickLevelFunc);
    const int id = NodeId(*mItemData);
    if (id == Stages().SelfHookLevelNodeId()) return m_clickPulse.Restart();  // only a hint that the player is already here
    const bool highEnough = Player().m_level >= mItemData->Level;
    const bool reached = S_LevelNode::GetFrontState(S_LevelNode::GetFrontId(id));
    // The listener gets the id from the table, not the combined one from NodeId.
    if (highEnough && reached) OnClickLevelNodeBtn.Call(mItemData->ID);
    else ShowUnlockConditions(highEnough, reached);
}

static std::string RedIfUnmet(bool met, const std::string& text) { return met ? text : "<color=#FF0000>" + text + "</color>"; }

void UI_BattleLevelNodeItem::ShowUnlockConditions(bool highEnough, bool reached) {
    HOTFIX(ShowUnlockConditions, highEnough, reached);
    std::string level = Format(Global::TextOf(5295), mItemData->Level);
    std::string before = Global::TextOf(5212);
    // An empty text stays empty, so no colour tags without content appear. If the player has the
    // level but not the stage before, only the second condition is red.
    if (!level.empty()) level = RedIfUnmet(highEnough, level) + "\r\n\n";
    if (!before.empty()) before = RedIfUnmet(reached, before);
    TitleContentTip::ShowTip(Global::TextOf(5210), level + before);
}
