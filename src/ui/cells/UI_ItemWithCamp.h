#pragma once
#include "ui/UIBaseItem.h"

struct GroupAlpha;
class UI_ItemCellUnserval;
class UI_MatBlinking;

// One kind of heroes that an awakening takes: how many are chosen of those it needs. It is grey and blinks until there are
// enough. The window that owns it tells it of each choice with UpdateItemCount.
class UI_ItemWithCamp : public UIBaseItem {
    FIELDS(UI_ItemWithCamp, UIBaseItem, m_ItemCell, m_ItemCount, m_ItemIcon, m_ItemBK, m_ItemFrame, m_ChipCampType, m_Stars,
           mHeroStarRoot, mIndex)
    OPTIONAL_FIELDS(UI_ItemWithCamp, mBlinkingControl, mBlingbling)
public:
    Slot<int, int, std::int64_t> OnChoose;  // pressed: its index, the hero or 100 × stars + camp, how many are needed
    int mIndex = 0;  // among those of its window
    int mNeedNum = 0;
    bool mHasMore = false;  // enough are chosen
    bool mIsValid = false;

    void SetNull();
    void SetCell(int _heroStar, int _selectedNum, int _needNum, int _camp, int _heroTabId);  // hero below 0: any of these stars
    void UpdateItemCount(int _type, int _selectedNum);  // of the one with that index
    void SetImageState(bool _light);
    void ClickItem(int _tabId, std::int64_t _needNum);

    void Start() override;

private:
    Ref<UI_ItemCellUnserval> m_ItemCell;
    Ref<UI_MatBlinking> mBlinkingControl;
    Ref<GroupAlpha> mBlingbling;
    Ref<Text> m_ItemCount;
    Ref<Image> m_ItemIcon, m_ItemBK, m_ItemFrame, m_ChipCampType;
    std::array<Ref<Image>, 5> m_Stars;
    Ref<Node> mHeroStarRoot;
};
