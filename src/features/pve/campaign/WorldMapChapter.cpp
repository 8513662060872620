/*
 * Draws one chapter on the world map with its name, lock, clouds and the marks for the idle and
 * furthest chapters, and reports a tap on an open one. UpdateUI compares the player's stage data
 * with the chapter's index and the chosen difficulty, so UpdateDifficulty and SetShow have to be
 * called first; a hidden chapter is not refreshed. ClickBtn later relies on the state, tab id and
 * idle mark that this refresh stored.
 */
#include "features/pve/campaign/WorldMapChapter.h"

#include "core/Global.h"
#include "data/PlayerData.h"
#include "platform/base/Random.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/tips/TopTips.h"

enum { kNoClouds, kThinClouds, kThickClouds };

static const S_LevelNode& Stages() { return Player().m_LevelNodeData; }

void UI_WorldNodeBtn::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, &UI_WorldNodeBtn::ClickBtn);
    tweener = Tween::LocalY(mMinePos->node(), 10, 0.7).Ease(Ease::InOutQuad).Loops(-1, Loop::BackAndForth).Keep().Paused();
    mySequence = Sequence(this)
                     .Then(Tween::LocalY(LastMapIcon->node(), 167, 0.3))
                     .Then(Tween::LocalY(LastMapIcon->node(), 186, 0.3))
                     .Wait(0.1);
    mySequence.Loops(-1).Keep().Paused();
}

// ---- Refreshing
void UI_WorldNodeBtn::UpdateDifficulty(int diff) {
    HOTFIX(UpdateDifficulty, diff);
    mCurDifficulty = diff;
}

int UI_WorldNodeBtn::CurChapter() const {
    HOTFIX(CurChapter);
    return S_LevelNode::GetChapter(mCurDifficulty, mChapterIndex);
}

void UI_WorldNodeBtn::UpdateUI() {
    HOTFIX(UpdateUI);
    if (mCurNodeShowState == ChapterNodeShowState::Hide) return;
    ShowMarks();
    const auto& stages = Player().m_allMapStageDatas[mCurDifficulty][CurChapter()];
    mChapterName->SetActive(!stages.empty());
    // ClickBtn sends this id of the first stage. A chapter without stages gets 0 and is locked, so
    // a tap ends at the tip before the id is used.
    mTabId = stages.empty() ? 0 : stages.front()->ID;
    if (stages.empty()) return SetState(ChapterNodeStateType::Lock);
    mChapterName->text = Global::TextOf(stages.front()->MapName);
    ShowState();
}

void UI_WorldNodeBtn::ShowMarks() {
    HOTFIX(ShowMarks);
    const S_LevelNode& stages = Stages();
    const int idle = S_LevelNode::GetMapIndexWithDiff(stages.HookDiff - 1, stages.HookMapId);
    const int furthest = S_LevelNode::GetMapIndexWithDiff(stages.LastDiff - 1, stages.LastMapId);
    mIsMineChapter = stages.HookDiff == mCurDifficulty && idle == mChapterIndex;
    mMinePos->SetActive(mIsMineChapter);
    SetBattleBtnEffect(mIsMineChapter);
    // The idle chapter takes precedence: if it is also the furthest one, it gets only the mMinePos
    // mark.
    const bool last = stages.LastDiff == mCurDifficulty && furthest == mChapterIndex && !mIsMineChapter;
    LastMapIcon->SetActive(last);
    if (last) mySequence.Restart();
    else mySequence.Pause();
}

void UI_WorldNodeBtn::ShowState() {
    HOTFIX(ShowState);
    const S_LevelNode& stages = Stages();
    const bool passed = stages.LastDiff > mCurDifficulty;
    const bool current = stages.LastDiff == mCurDifficulty;
    // On a difficulty below the furthest one each chapter is open, and on a higher one none is. On
    // the same difficulty the first chapter is open whatever LastMapId says.
    const bool open = passed || (current && (mChapterIndex == 1 || CurChapter() <= stages.LastMapId));
    SetState(open ? ChapterNodeStateType::Active : ChapterNodeStateType::Lock);
    // The first chapter has no clouds even when it is locked. With LastMapId 3, DelayNum gives 6,
    // so a locked chapter 5 gets thin clouds and a locked chapter 7 thick ones.
    if (mChapterIndex == 1 || open) SetCloud(kNoClouds);
    else if (mChapterIndex <= DelayNum(stages.LastMapId)) SetCloud(kThinClouds);
    else SetCloud(kThickClouds);
}

// Returns the index of the last chapter with thin clouds. The locked chapters after it have thick clouds.
int UI_WorldNodeBtn::DelayNum(int mapId) const {
    HOTFIX(DelayNum, mapId);
    if (mapId < 3) return 4;
    if (mapId < 5) return 6;
    if (mapId == 5) return 8;
    return 9;
}

void UI_WorldNodeBtn::SetState(ChapterNodeStateType state) {
    HOTFIX(SetState, state);
    mCurNodeState = state;
    mLock->SetActive(state == ChapterNodeStateType::Lock);
    for (const Ref<Image>& point : mPoints) point->SetEnabled(state == ChapterNodeStateType::Active);
}

void UI_WorldNodeBtn::SetShow(bool show) {
    HOTFIX(SetShow, show);
    SetActive(show);
    mCurNodeShowState = show ? ChapterNodeShowState::Show : ChapterNodeShowState::Hide;
    // Showing does not switch the points back on; SetState does that in the next UpdateUI if the
    // chapter is active.
    if (!show)
        for (const Ref<Image>& point : mPoints) point->SetEnabled(false);
}

void UI_WorldNodeBtn::SetCloud(int density) {
    HOTFIX(SetCloud, density);
    mCloud->SetActive(density != kNoClouds);
    if (density == kNoClouds) return;
    mCloud->node().SetAngles({0, 0, static_cast<float>(Random::Int(0, 90))});
    const float opacity = density == kThinClouds ? Random::Float(0.3F, 0.6F) : 1;
    mCloud->color = {1, 1, 1, opacity};
}

void UI_WorldNodeBtn::SetBattleBtnEffect(bool on) {
    HOTFIX(SetBattleBtnEffect, on);
    if (on) tweener.Play();
    else tweener.Pause();
}

// ---- Player actions
void UI_WorldNodeBtn::ClickBtn() {
    HOTFIX(ClickBtn);
    if (mCurNodeState == ChapterNodeStateType::Lock) return TopTips::ShowTopTips(5111);
    // Choosing the chapter that already holds the idle stage has no effect.
    if (!mIsMineChapter) OnSendChapter.Call(mTabId);
}
