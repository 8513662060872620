/*
 * Shows a popup with a building's name, picture and effects for one table id. ShowTip keeps the id
 * in a static member and opens the window. OnInitedData then calls SetItem, which lays out the
 * header, has Describe turn the row's positive values into two text columns, and fits the
 * background's height to the number of lines.
 */
#include "features/pve/island/BuildingTip.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "data/texts/EquipTexts.h"
#include "features/pve/island/Island.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"

// The id has to be stored before the window opens, because SetItem reads it from there; the window
// gets no arguments.
void HomeLandBuildDescTip::ShowTip(int tabId) {
    HOTFIX_STATIC(HomeLandBuildDescTip, ShowTip, tabId);
    mHomelandTabId = tabId;
    UIManager::ShowUIForms(UIFormConst::HomelandBuildAttrDesc);
}

void HomeLandBuildDescTip::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_CloseBtn->onClick.Subscribe(this, &HomeLandBuildDescTip::CloseUIForm);
}

void HomeLandBuildDescTip::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    SetItem();
}

namespace {
struct Lines {  // the building's effects, in two columns
    std::string names, values;
    int count = 0;

    // Both columns grow together or not at all, so a value stays on the same line as its name.
    void Add(bool exists, const std::string& name, const std::string& value) {
        if (!exists) return;
        names += name + "\r\n";
        values += value + "\r\n";
        ++count;
    }
};
}  // namespace

static int ProductionText(int type) {  // returns a language id
    switch (static_cast<IslandLevelupType>(type)) {
        case IslandLevelupType::Gold: return 5524;
        case IslandLevelupType::Diamond: return 5527;
        default: return 100012;
    }
}

static Lines Describe(const HomelandData& row) {
    Lines lines;
    auto item = TableWrapper<ItemData>::Instance->GetData(Island::kStamina);
    // Without the stamina item there is no name for two of the lines, and the whole description
    // stays empty.
    if (!item) return lines;
    const std::string stamina = Global::GetString(item->Name);
    auto amount = [](int n) { return Global::SetCurrencyShow(n); };
    // Produce1 is the number of seconds for one unit: 300 gives "+1/5m".
    lines.Add(row.Produce1 >= 1, stamina, "+1/" + std::to_string(row.Produce1 / 60) + "m");
    lines.Add(row.Produce2 >= 1, Global::GetString(5528), "+" + std::to_string(row.Produce2) + "%");
    lines.Add(row.Produce3 >= 1, Global::GetString(ProductionText(row.Type)),
              "+" + amount(row.Produce3) + "/" + Global::GetString(5246));
    lines.Add(row.Attribute > 0 && row.Value > 0, Global::GetVttrDescByTypeOnlyForUI(row.Attribute),
              "+" + AttrValueText(row.Attribute, row.Value));
    lines.Add(row.storage > 0, Global::GetString(5525), amount(row.storage));
    lines.Add(row.Build1 > 0, Global::GetString(5529), amount(row.Build1));
    lines.Add(row.Build2 > 0, Global::GetString(5530), amount(row.Build2));
    lines.Add(row.Build3 > 0, Global::GetString(5531), amount(row.Build3));
    lines.Add(row.PowerMax > 0, Format(Global::GetString(5532), stamina), amount(row.PowerMax));
    return lines;
}

void HomeLandBuildDescTip::SetItem() {
    HOTFIX(SetItem);
    auto row = Island::Row(mHomelandTabId);
    if (!row) return;
    const float scale = row->Type == static_cast<int>(IslandLevelupType::MainTower) ? 0.7F : 1;
    // Comes before the height is worked out below, which reads the position of mLinePos.
    LayOutHeader(scale);
    SetImageSprite(mIcon, row->Icon,
                   {this,
                    [this, scale] {
                        mIcon->NativeSize();
                        mIcon->node().SetLocalScale(Vec3(scale));
                    }},
                   false);
    mBuildName->text = Utility::GetBuildingName(row->Type);
    const Lines lines = Describe(*row);
    Utility::SetContent(lines.names, mDes);
    Utility::SetContent(lines.values, mVal);
    // Without effects the background keeps the height it had.
    if (lines.count == 0) return;
    constexpr float kLineHeight = 50;
    constexpr float kMargins = 80;  // above and below the lines
    // LayOutHeader puts the line at a negative y. With an icon height of 140 after scaling it lies
    // at -200, so three effects give 200 + 80 + 150 = 430.
    const float headerHeight = std::abs(mLinePos->node().LocalPos().y);
    mBk->SetHeight(headerHeight + kMargins + kLineHeight * static_cast<float>(lines.count));
}

void HomeLandBuildDescTip::LayOutHeader(float scale) {
    HOTFIX(LayOutHeader, scale);
    const float iconHeight = scale * mIconPos->Height();
    mBuildNamePos->node().SetLocalPos(Vec3(0, -(10 + iconHeight), 0));
    mLinePos->node().SetLocalPos(Vec3(0, -(60 + iconHeight), 0));
}
