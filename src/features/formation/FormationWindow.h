#pragma once
#include "data/Formations.h"
#include "ui/team/TeamWindow.h"

class UI_BattleFormationWin;

// The window where the player forms a team of six heroes and a pet for most kinds of fights. Its arguments are 0, the
// FormationType, the heroes by position, and those listed for the type in FormationKinds.cpp. If the first argument is not 0, the
// team is hidden, as for heroes who gather idle rewards. The window closes once the server has accepted the request.
class UI_FormationPanel : public UI_TeamWindow {
    FIELDS(UI_FormationPanel, UI_TeamWindow, mSetFormationWin, mTrans, mTitle, mDesc1, mDesc2, m_ChosePetText, m_ChosePetLockBtn)
    OPTIONAL_FIELDS(UI_FormationPanel, CurPetTabId)
public:
    static inline Ref<UI_FormationPanel> mInstance;
    enum Refresh { TeamSaved = 1, DefenceSaved, SkipRefused };

    FormationType mFormationType{};
    int CurPetTabId = 0;
    bool mShowHp() const { return mFormationType == FormationType::Expedition; }  // heroes stay wounded there

    void ClosePanel();
    void ClickFight();
    void ClickSkip(int skip);
    void UpdateFormationCells() override;
    Ref<Node> CellAt(int position) const override;
    bool CanAddHero() const override { return mFormationType != FormationType::Hook; }
    bool CanFight(std::int64_t guid) const override;
    int MinLevel() const override;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;

private:
    void ShowPetLock();

    Ref<UI_BattleFormationWin> mSetFormationWin;
    Ref<Node> mTrans;  // the parent of the cells
    Ref<Text> mTitle, mDesc1, mDesc2, m_ChosePetText;
    Ref<Image> m_ChosePetLockBtn;
};
