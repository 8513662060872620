#pragma once
#include "ui/UIBaseItem.h"

// Describes the bonus for the combination of camps in a formation.
class UI_GroupAdd : public UIBaseItem {
    FIELDS(UI_GroupAdd, UIBaseItem, mTitle, mDes, mContent, mIcon)
public:
    Ref<Text> mTitle, mDes, mContent;
    Ref<Image> mIcon;
    void SetItem(int _id);  // id in GroupAddData; no-op if there is no such row
};
