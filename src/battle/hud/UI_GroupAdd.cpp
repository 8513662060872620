#include "battle/hud/UI_GroupAdd.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "data/tables/HeroTables.h"
#include "platform/base/Format.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

static std::string Describe(const GroupAddData& row) {
    std::string text = Global::GetString(row.Dec2) + "\r";
    for (const auto& bonus : row.Add)
        if (bonus.AttrType > 0 && TableWrapper<LanguageData>::Instance->GetData(bonus.AttrType))
            text += "<color=#FFE700FF>" + Global::GetString(bonus.AttrType) + ": </color>" + General(bonus.AttrVal * 100) + "%";
    return text;
}

void UI_GroupAdd::SetItem(int _id) {
    HOTFIX(SetItem, _id);
    Ptr<const GroupAddData> row = TableWrapper<GroupAddData>::Instance->GetData(_id);
    if (!row) return;
    mTitle->text = Global::GetString(row->Name);
    mDes->text = Global::GetString(row->Dec1);
    mContent->text = Describe(*row);
    SetImageSprite(mIcon, row->Icon, false);
}
