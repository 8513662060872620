#pragma once
#include "platform/ui/Pointer.h"
#include "ui/UIBaseItem.h"

class UI_HeroHeadGridItem;
class UI_TeamWindow;

// A position of the team. A tap removes the hero from the team; a drag swaps the hero with that of another position.
class UI_TeamPosition : public UIBaseItem {
    FIELDS(UI_TeamPosition, UIBaseItem, mPanel, mHeroHead)
public:
    int mCellIndex = 0;
    virtual void InitCell();  // shows the hero from the window's team

    void Awake() override;
    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

protected:
    Ref<UI_TeamWindow> mPanel;

private:
    void Tap();
    void FollowPointer(const PointerData& data);

    Ref<UI_HeroHeadGridItem> mHeroHead;
};
