#include "features/formation/FormationBonus.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "data/tables/HeroTables.h"
#include "features/formation/FormationTeam.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"

// ---- The icon
void UI_FormationAttrAdditiveItem::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, &UI_FormationAttrAdditiveItem::ClickBtn);
}

void UI_FormationAttrAdditiveItem::SetIcon(Ptr<const GroupAddData> _data, bool _equal) {
    HOTFIX(SetIcon, _data, _equal);
    mData = _data;
    SetImageSprite(mIcon, _data->Icon, false);
    SetGrey(mIcon, !_equal);
    mIcon->color.a = _equal ? 1 : 0.51F;
}

void UI_FormationAttrAdditiveItem::ClickBtn() {
    HOTFIX(ClickBtn);
    std::string content = Global::TextOf(mData->Dec2) + "\r\n";
    for (const GroupAddData::AttrInfo& gain : mData->Add) {
        const std::string name = gain.AttrType > 0 ? Global::TextOf(gain.AttrType) : "";
        if (!name.empty()) content += Format("<color=#FFE700FF>{0}: </color>", name) + General(gain.AttrVal * 100) + "%\r\n\n";
    }
    FormationAttrTip::ShowTip(Global::TextOf(mData->Name), Global::TextOf(mData->Dec1), content + CampLines(), mData->Icon);
}

std::string UI_FormationAttrAdditiveItem::CampLines() const {
    HOTFIX(CampLines);
    std::map<int, int> count = mBFW->GetFormationCampCount();
    std::string lines;
    for (int camp = 1; camp <= static_cast<int>(mData->Group.size()); ++camp) {
        const int needed = mData->Group[static_cast<std::size_t>(camp - 1)];
        if (needed <= 0) continue;
        const int present = count[camp];
        const char* colour = present < needed ? "#FFE700FF" : "#00FF00FF";
        const std::string name = Global::TextOf(Utility::GetCampNameId(CampTypeEnum{camp}));
        lines += Format("<color={0}>{1} {2}/{3} </color>\r\n", colour, name, present, needed);
    }
    return lines;
}

// ---- The tip
void FormationAttrTip::ShowTip(std::string _title, std::string _des, std::string _content, std::string _iconPath) {
    HOTFIX_STATIC(FormationAttrTip, ShowTip, _title, _des, _content, _iconPath);
    UIManager::ShowUIForms(UIFormConst::FormationAttrTip, {_title, _des, _content, _iconPath});
}

void FormationAttrTip::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_CloseBtn->onClick.Subscribe(this, &FormationAttrTip::CloseUIForm);
}

void FormationAttrTip::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    if (data.size() < 4) return;
    mTitle->text = data[0].As<std::string>();
    mDes->text = data[1].As<std::string>();
    mContent->text = data[2].As<std::string>();
    SetImageSprite(mIcon, data[3].As<std::string>(), false);
}
