#pragma once
#include "ui/UIBaseItem.h"

// Tells what the camps of a formation give together.
class UI_GroupAdd : public UIBaseItem {
    FIELDS(UI_GroupAdd, UIBaseItem, mTitle, mDes, mContent, mIcon)
public:
    Ref<Text> mTitle, mDes, mContent;
    Ref<Image> mIcon;
    void SetItem(int _id);  // GroupAddData; nothing changes without such a row
};
