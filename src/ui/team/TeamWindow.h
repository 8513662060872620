#pragma once
#include "data/tables/HeroTables.h"
#include "ui/UIBaseForm.h"

struct S_Role;
class UI_HeroHeadGridItem;
class UI_FormationHerolistFliterWin;

// A window where the player puts a team together. A tap on a hero in the list adds it to the team, a tap on a position removes
// its hero, and a drag swaps the heroes of two positions.
//
// Only one head moves at a time, between the list and the team or under the player's finger. Other input is ignored meanwhile.
class UI_TeamWindow : public UIBaseForm {
    FIELDS(UI_TeamWindow, UIBaseForm, mFliterWin, mMoveItem)
    OPTIONAL_FIELDS(UI_TeamWindow, CurFormationList)
public:
    static void CloseAll();  // closes the team windows when their fight begins or is decided

    std::vector<std::int64_t> CurFormationList;  // guids by position; 0: empty
    CampTypeEnum mCurCamp{};  // the camp that the list is filtered by
    bool IsPlaced(std::int64_t guid) const;
    bool IsBusy() const { return mIsMoving || m_pointer >= 0; }  // true while a head is moving

    virtual void UpdateFormationCells() = 0;  // updates all positions of the team
    virtual Ref<Node> CellAt(int position) const = 0;
    // Returns the node to which the head of a removed hero flies, or an empty Ref for no animation.
    virtual Ref<Node> GetDownFormationPos(std::int64_t guid) const;
    virtual bool CanAddHero() const { return true; }
    virtual bool CanRemoveHero() const { return true; }
    virtual bool CanDragEmptyPosition() const { return true; }  // a drag from an empty position fetches the hero at its end
    virtual bool CanFight(std::int64_t guid) const;  // ShowHeroes removes heroes who cannot fight or no longer exist
    virtual int MinLevel() const { return 0; }  // for the fight
    int Power() const;  // total power of the team
    void UpdateHerolistWin();

    void PlaceHero(Shared<S_Role> role, Ref<Node> from);  // adds the hero at the first empty position
    void LeaveFormation(int position);
    // Returns false while another head is moving, and for an empty position unless CanDragEmptyPosition().
    bool BeginDrag(int pointer, int position);
    void Drag(int pointer, Vec3 to);
    void Drop(int pointer, int position);
    void EndDrag(int pointer);

protected:
    void PrepareTeam();  // call in OnAwake
    void StopMoving();  // call at each opening
    void ShowHeroes();  // call at each opening, and when heroes have changed

    Ref<UI_FormationHerolistFliterWin> mFliterWin;

private:
    void ShowHead(const Shared<S_Role>& role, const Ref<Node>& at);
    void Fly(const Shared<S_Role>& role, const Ref<Node>& from, const Ref<Node>& to);
    void ChangeFormationFinish();

    Ref<UI_HeroHeadGridItem> mMoveItem;
    TweenRef m_flight;
    bool mIsMoving = false;
    int m_pointer = -1;  // id of the dragging finger; −1: none
    int mOriginalIndx = -1;  // the position where the drag began
    int mTargetIndex = -1;  // the position where the drag ended
};
