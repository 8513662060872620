#pragma once
#include "ui/UIBaseForm.h"

class UI_WorldChapterNodeWin;
class UI_WorldMapDiffBtnControl;
class UI_WorldNodeBtn;

// The world map, where the player chooses the chapter to idle in. It shows one difficulty at a time. With the argument 0 it opens
// with the idle stage's difficulty.
class UI_WorldMapPanel : public UIBaseForm {
    FIELDS(UI_WorldMapPanel, UIBaseForm, mDiff1, mDiff2, mDiff3, mDiff4, mMainWin)
public:
    void ClosePanel();

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnReconnect() override;

private:
    Ref<Text> mDiff1, mDiff2, mDiff3, mDiff4;
    Ref<UI_WorldChapterNodeWin> mMainWin;
};

// The button for a difficulty. It glows if the player has reached this difficulty, but still idles in the one below.
class UI_WorldMapDiffBtn : public Component {
    FIELDS(UI_WorldMapDiffBtn, Component, mControl, mSelectedIcon, mSelectedIcon2, mBtn, mPS)
    OPTIONAL_FIELDS(UI_WorldMapDiffBtn, mIndex)
public:
    Slot<int> OnClickEvent;
    int mIndex = 0;  // from 1

    void ClickBtn();
    void SetBtnState(int selected);
    void SetBtnShow(bool show);
    void GetBtnEffectState();
    void SetParticelState(bool play);

    void Awake() override;

private:
    Ref<UI_WorldMapDiffBtnControl> mControl;
    Ref<Image> mSelectedIcon, mSelectedIcon2;
    Ref<Button> mBtn;
    Ref<Particles> mPS;
};

// All buttons for difficulties.
class UI_WorldMapDiffBtnControl : public Component {
    FIELDS(UI_WorldMapDiffBtnControl, Component, mBtns)
public:
    void SetBtns(int selected);
    void SetParticles();

    std::vector<Ref<UI_WorldMapDiffBtn>> mBtns;
};

// The scrollable map with the chapters of the selected difficulty.
class UI_WorldChapterNodeWin : public Component {
    FIELDS(UI_WorldChapterNodeWin, Component, mPanel, mCloseBtn, mDiffBtns, mSR, mNodeBtns, mDiffControl)
    OPTIONAL_FIELDS(UI_WorldChapterNodeWin, mStageTabId)
public:
    static inline int MaxNodeNum = 10;  // number of chapters of the selected difficulty

    void OpenWin();
    void ClickDiffBtn(int diff);
    void SetCurDifficulty(int diff);
    int CurDifficulty() const { return m_difficulty; }
    void HandlerSelectedNode(int stageTabId);
    void Yes();
    void No();
    void QuestInstanceHook(int tabId);

    void Awake() override;

private:
    void SetChapterBtns(int count);
    void UpdateCurNodes();
    void UpdateScrollPos(int chapter);  // within the difficulty, from 1

    Event<> OnNoticeNode;
    Event<int> OnNoticeSetDifficulty;
    Ref<UI_WorldMapPanel> mPanel;
    Ref<Button> mCloseBtn;
    std::vector<Ref<UI_WorldMapDiffBtn>> mDiffBtns;
    Ref<ScrollView> mSR;
    std::array<Ref<UI_WorldNodeBtn>, 10> mNodeBtns;
    Ref<UI_WorldMapDiffBtnControl> mDiffControl;
    int m_difficulty = 1;
    int mStageTabId = 0;  // the first stage of the chapter that the player has clicked
};
