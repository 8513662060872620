#pragma once
#include "ui/UIBaseItem.h"

struct GroupAlpha;
class UI_ItemCellUnserval;
class UI_MatBlinking;

// Which heroes will do: one kind, or any of so many stars, of one camp or of all (0).
struct HeroKind {
    FIELDS(HeroKind, void, hero, stars, camp)
    int hero = 0, stars = 0, camp = 0;
};

// One kind of heroes that an awakening takes: how many are chosen of those it needs. It is grey and blinks until there are
// enough. The window that owns it tells it of each choice with UpdateItemCount.
class UI_ItemWithCamp : public UIBaseItem {
    FIELDS(UI_ItemWithCamp, UIBaseItem, m_ItemCell, m_ItemCount, m_ItemIcon, m_ItemBK, m_ItemFrame, m_ChipCampType, m_Stars,
           mHeroStarRoot, mIndex)
    OPTIONAL_FIELDS(UI_ItemWithCamp, mBlinkingControl, mBlingbling)
public:
    Slot<int, HeroKind, std::int64_t> OnChoose;  // pressed: its index, who will do, how many are needed
    int mIndex = 0;  // among those of its window
    int mNeedNum = 0;
    bool mHasMore = false;  // enough are chosen
    bool mIsValid = false;

    void SetNull();
    void SetCell(int _heroStar, int _selectedNum, int _needNum, int _camp, int _heroTabId);  // hero below 0: any of these stars
    void UpdateItemCount(int _type, int _selectedNum);  // of the one with that index
    void SetImageState(bool _light);
    void ClickItem();

    void Start() override;

private:
    HeroKind m_kind;
    Ref<UI_ItemCellUnserval> m_ItemCell;
    Ref<UI_MatBlinking> mBlinkingControl;
    Ref<GroupAlpha> mBlingbling;
    Ref<Text> m_ItemCount;
    Ref<Image> m_ItemIcon, m_ItemBK, m_ItemFrame, m_ChipCampType;
    std::array<Ref<Image>, 5> m_Stars;
    Ref<Node> mHeroStarRoot;
};
