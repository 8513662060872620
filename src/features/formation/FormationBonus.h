#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_BattleFormationWin;
struct GroupAddData;

// The icon of a bonus for heroes of certain camps. Lit while the team has the bonus. A click opens a tip with its requirements.
class UI_FormationAttrAdditiveItem : public UIBaseItem {
    FIELDS(UI_FormationAttrAdditiveItem, UIBaseItem, mBtn, mIcon, mBFW)
public:
    void SetIcon(Ptr<const GroupAddData> _data, bool _equal);

    void Awake() override;

private:
    void ClickBtn();
    std::string CampLines() const;

    Ref<Button> mBtn;
    Ref<Image> mIcon;
    Ref<UI_BattleFormationWin> mBFW;
    Ptr<const GroupAddData> mData;
};

// A tip with an icon, a title, a description and a longer text. Explains a bonus.
class FormationAttrTip : public UIBaseForm {
    FIELDS(FormationAttrTip, UIBaseForm, mTitle, mDes, mContent, mIcon, m_CloseBtn)
public:
    static void ShowTip(std::string _title, std::string _des, std::string _content, std::string _iconPath);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    Ref<Text> mTitle, mDes, mContent;
    Ref<Image> mIcon;
    Ref<Button> m_CloseBtn;
};
