#pragma once
#include "ui/UIBaseItem.h"

class UI_FormationPanel;

// The page where the player chooses the team's pet, on top of the formation window.
class UI_PetFormationWin : public UIBaseItem {
    FIELDS(UI_PetFormationWin, UIBaseItem, m_Obj, mPanel, mLoopListView, m_Title)
public:
    Ref<Node> m_Obj;
    void ShowPetList();  // selects the formation window's current pet; no-op while the player's level is too low for pets

    void Awake() override;

private:
    Ref<Component> OnGetItem(LoopList& list, int index);
    void ShowChoice();

    Ref<UI_FormationPanel> mPanel;
    Ref<LoopList> mLoopListView;
    Ref<Text> m_Title;
};
