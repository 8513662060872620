/*
 * Runs the world map: shows one difficulty's chapters, switches between difficulties and asks the
 * server to idle in a chosen chapter. Opening the map and clicking a difficulty both lead to
 * SetCurDifficulty, which stores the clamped difficulty and its chapter count, then raises one
 * event to give the chapter nodes their difficulty and a second to update them. A clicked node
 * hands its first stage to HandlerSelectedNode, and the request goes out once the player agrees.
 */
#include "features/pve/campaign/WorldMapWindow.h"

#include "core/GameManager.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/pve/campaign/WorldMapChapter.h"
#include "net/NetGameManager.h"
#include "platform/render/Particles.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "platform/ui/ScrollView.h"
#include "ui/Captions.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"

STATIC_FIELDS(UI_WorldChapterNodeWin, MaxNodeNum)

static const S_LevelNode& Stages() { return Player().m_LevelNodeData; }

// ---- The window
void UI_WorldMapPanel::OnAwake() {
    HOTFIX(OnAwake);
    SetCaptions({{mDiff1, 5257}, {mDiff2, 5258}, {mDiff3, 5259}, {mDiff4, 5260}});
}

void UI_WorldMapPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    if (data.Get<int>(0) == 0) mMainWin->OpenWin();
}

void UI_WorldMapPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    // This goes back to the idle stage's difficulty, even if the player had switched to another
    // one.
    mMainWin->OpenWin();
    Player().mBattleWinRefresh = true;  // refreshes the campaign's window below
}

void UI_WorldMapPanel::ClosePanel() {
    HOTFIX(ClosePanel);
    CloseUIForm();
}

// ---- The chapters
void UI_WorldChapterNodeWin::Awake() {
    HOTFIX(Awake);
    mCloseBtn->onClick.Subscribe(&*mPanel, &UI_WorldMapPanel::ClosePanel);
    for (const Ref<UI_WorldNodeBtn>& node : mNodeBtns) {
        node->OnSendChapter = {this, &UI_WorldChapterNodeWin::HandlerSelectedNode};
        OnNoticeNode.Subscribe(node, &UI_WorldNodeBtn::UpdateUI);
        OnNoticeSetDifficulty.Subscribe(node, &UI_WorldNodeBtn::UpdateDifficulty);
    }
    for (const Ref<UI_WorldMapDiffBtn>& button : mDiffBtns) button->OnClickEvent = {this, &UI_WorldChapterNodeWin::ClickDiffBtn};
}

void UI_WorldChapterNodeWin::OpenWin() {
    HOTFIX(OpenWin);
    // A HookDiff below 1 opens difficulty 1.
    SetCurDifficulty(std::max(1, Stages().HookDiff));
    // Takes m_difficulty and not HookDiff, because SetCurDifficulty may have clamped the value.
    mDiffControl->SetBtns(m_difficulty);
    mDiffControl->SetParticles();
}

void UI_WorldChapterNodeWin::ClickDiffBtn(int diff) {
    HOTFIX(ClickDiffBtn, diff);
    SetCurDifficulty(diff);
}

void UI_WorldChapterNodeWin::SetCurDifficulty(int diff) {  // not all difficulties have chapters here
    HOTFIX(SetCurDifficulty, diff);
    const auto& chapters = GameConfigData::ChapterNodeNumArry;
    m_difficulty = std::clamp(diff, 1, static_cast<int>(chapters.size()));
    // Must be stored before UpdateCurNodes runs, because UpdateScrollPos picks its positions by
    // this count. Difficulties count from 1 and the array from 0, so difficulty 2 reads entry 1.
    MaxNodeNum = chapters.at(static_cast<std::size_t>(m_difficulty - 1));
    SetChapterBtns(MaxNodeNum);
    // The nodes need the new difficulty before UpdateCurNodes raises OnNoticeNode, which carries
    // no argument.
    OnNoticeSetDifficulty.Raise(m_difficulty);
    UpdateCurNodes();
}

void UI_WorldChapterNodeWin::SetChapterBtns(int count) {
    HOTFIX(SetChapterBtns, count);
    int chapter = 0;
    for (const Ref<UI_WorldNodeBtn>& node : mNodeBtns) {
        node->SetShow(chapter < count);
        ++chapter;
    }
    // Any count other than 10 or 8 keeps the width of the previous difficulty.
    if (count == 10) mSR->content->SetWidth(3200);
    if (count == 8) mSR->content->SetWidth(2800);
}

void UI_WorldChapterNodeWin::UpdateCurNodes() {
    HOTFIX(UpdateCurNodes);
    const int map = m_difficulty == Stages().HookDiff ? Stages().HookMapId : 1;
    OnNoticeNode.Raise();
    UpdateScrollPos(S_LevelNode::GetMapIndexWithDiff(m_difficulty - 1, map));
}

void UI_WorldChapterNodeWin::UpdateScrollPos(int chapter) {
    HOTFIX(UpdateScrollPos, chapter);
    // Scroll positions for the chapters 4 to 7, by the number of chapters. All later chapters have the position of chapter 7.
    static const std::map<int, std::array<float, 4>> positions = {{8, {0.4F, 0.8F, 1, 1}}, {10, {0.3F, 0.5F, 0.5F, 1}}};
    auto known = positions.find(MaxNodeNum);
    // Chapters 1 to 3 stay at 0, as does any count without an entry above. With 8 chapters,
    // chapter 5 gives index 1 and position 0.8. With 10 chapters, chapter 9 is cut to 7, which
    // gives index 3 and position 1.
    float position = 0;
    if (chapter >= 4 && known != positions.end()) {
        const int index = std::min(chapter, 7) - 4;
        position = known->second.at(static_cast<std::size_t>(index));
    }
    mSR->SetPosition({position, 0});
}

// ---- Moving to a chapter
void UI_WorldChapterNodeWin::HandlerSelectedNode(int stageTabId) {
    HOTFIX(HandlerSelectedNode, stageTabId);
    // Kept in a member because Yes gets no argument from the dialog.
    mStageTabId = stageTabId;
    Ask(5207, {this, &UI_WorldChapterNodeWin::Yes}, {this, &UI_WorldChapterNodeWin::No});
}

void UI_WorldChapterNodeWin::Yes() {
    HOTFIX(Yes);
    QuestInstanceHook(mStageTabId);
}

void UI_WorldChapterNodeWin::No() { HOTFIX(No); }  // the dialog closes itself

void UI_WorldChapterNodeWin::QuestInstanceHook(int tabId) {
    HOTFIX(QuestInstanceHook, tabId);
    NetGameManager::sendmsg(GAME_MSG_ID::INSTANCEONHOOK, {{"instanceId", tabId}});
}

// ---- The difficulties
void UI_WorldMapDiffBtnControl::SetBtns(int selected) {
    HOTFIX(SetBtns, selected);
    const int difficulties = static_cast<int>(GameConfigData::ChapterNodeNumArry.size());
    int index = 0;
    for (const Ref<UI_WorldMapDiffBtn>& button : mBtns) {
        // The place in mBtns decides whether a button is shown, but its mIndex decides whether it
        // is highlighted, so the list has to follow the order of mIndex.
        button->SetBtnShow(index < difficulties);
        button->SetBtnState(selected);
        ++index;
    }
}

void UI_WorldMapDiffBtnControl::SetParticles() {
    HOTFIX(SetParticles);
    for (const Ref<UI_WorldMapDiffBtn>& button : mBtns) button->GetBtnEffectState();
}

void UI_WorldMapDiffBtn::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, &UI_WorldMapDiffBtn::ClickBtn);
}

void UI_WorldMapDiffBtn::ClickBtn() {
    HOTFIX(ClickBtn);
    // Goes through the control so that the button selected before loses its icons too.
    mControl->SetBtns(mIndex);
    OnClickEvent.Call(mIndex);
}

void UI_WorldMapDiffBtn::SetBtnState(int selected) {
    HOTFIX(SetBtnState, selected);
    mSelectedIcon->SetActive(selected == mIndex);
    mSelectedIcon2->SetActive(selected == mIndex);
}

void UI_WorldMapDiffBtn::SetBtnShow(bool show) {
    HOTFIX(SetBtnShow, show);
    SetActive(show);
}

void UI_WorldMapDiffBtn::GetBtnEffectState() {
    HOTFIX(GetBtnEffectState);
    const S_LevelNode& stages = Stages();
    // With LastDiff 3 and HookDiff 2, button 3 glows while mLastLevelStatus is 0. With HookDiff 3
    // or 1, no button glows.
    const bool isFurthest = stages.LastDiff == mIndex;
    const bool idlesBelow = stages.HookDiff == stages.LastDiff - 1;
    SetParticelState(isFurthest && idlesBelow && stages.mLastLevelStatus == 0);
}

void UI_WorldMapDiffBtn::SetParticelState(bool play) {
    HOTFIX(SetParticelState, play);
    mPS->SetActive(play);
    mPS->emitting = play;
    if (play) mPS->Play();
    else mPS->Stop();
}
