#pragma once
#include "ui/UIBaseForm.h"

// The description of a building and its effects.
class HomeLandBuildDescTip : public UIBaseForm {
    FIELDS(HomeLandBuildDescTip, UIBaseForm, mBuildName, mDes, mVal, mIcon, m_CloseBtn, mLinePos, mBuildNamePos, mIconPos, mBk)
public:
    static void ShowTip(int tabId);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void SetItem();
    void LayOutHeader(float scale);  // places the name and the line below the scaled icon

    static inline int mHomelandTabId = 0;  // the building to describe
    Ref<Text> mBuildName, mDes, mVal;
    Ref<Image> mIcon;
    Ref<Button> m_CloseBtn;
    Ref<Layout> mLinePos, mBuildNamePos, mIconPos, mBk;
};
