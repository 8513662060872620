#pragma once
#include "data/tables/HeroTables.h"
#include "ui/UIBaseForm.h"

struct S_Role;
class UI_HeroHeadGridItem;
class UI_FormationHerolistFliterWin;

// A window where the player puts a team together: a tap in the list places a hero, a tap on a place sends it back, and a drag
// changes the heroes of two places.
//
// One head at a time is on its way between the list and a place, or under the player's finger; meanwhile nothing else moves.
class UI_TeamWindow : public UIBaseForm {
    FIELDS(UI_TeamWindow, UIBaseForm, mFliterWin, mMoveItem)
    OPTIONAL_FIELDS(UI_TeamWindow, CurFormationList)
public:
    static void CloseAll();  // their fight begins, or is decided

    std::vector<std::int64_t> CurFormationList;  // by place, 0: empty
    CampTypeEnum mCurCamp{};  // whom the list shows
    bool IsPlaced(std::int64_t guid) const;
    bool IsBusy() const { return mIsMoving || m_pointer >= 0; }  // a head is on its way

    virtual void UpdateFormationCells() = 0;  // shows the team anew
    virtual Ref<Node> CellAt(int place) const = 0;
    virtual Ref<Node> WayBack(std::int64_t guid) const;  // where a hero flies who leaves; nowhere: it is gone at once
    virtual bool MayChange() const { return true; }
    virtual bool MayLeave() const { return true; }
    virtual bool DragsEmptyPlaces() const { return true; }  // from one, the hero comes whom the finger is let go on
    virtual bool CanFight(std::int64_t guid) const;  // whoever can't any more, or has left the player, leaves his place
    virtual int LowestLevel() const { return 0; }  // of those who can
    int Power() const;  // of all in the team
    void UpdateHerolistWin();

    void PlaceHero(Shared<S_Role> role, Ref<Node> from);  // into the first empty place
    void LeaveFormation(int place);
    bool BeginDrag(int pointer, int place);  // refused while another head moves
    void Drag(int pointer, Vec3 to);
    void Drop(int pointer, int place);
    void EndDrag(int pointer);

protected:
    void PrepareTeam();  // in OnAwake
    void StopMoving();  // at each opening
    void ShowHeroes();  // then, and when they have come anew

    Ref<UI_FormationHerolistFliterWin> mFliterWin;

private:
    void ShowHead(const Shared<S_Role>& role, const Ref<Node>& at);
    void Fly(const Shared<S_Role>& role, const Ref<Node>& from, const Ref<Node>& to);
    void ChangeFormationFinish();

    Ref<UI_HeroHeadGridItem> mMoveItem;
    TweenRef m_flight;
    bool mIsMoving = false;
    int m_pointer = -1;  // the finger that drags; -1: none
    int mOriginalIndx = -1, mTargetIndex = -1;  // from which place, and onto which
};
