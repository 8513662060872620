#include "ui/cells/UI_ItemWithCamp.h"

#include "core/Utility.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "data/tables/ItemTables.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/effects/Blinking.h"

void UI_ItemWithCamp::Start() {
    HOTFIX(Start);
    m_ItemCell->OnSelectedItemFunc = {this, &UI_ItemWithCamp::ClickItem};
}

void UI_ItemWithCamp::ClickItem() {
    HOTFIX(ClickItem);
    if (mIsValid) OnChoose.Call(mIndex, m_requirement, mNeedNum);
}

void UI_ItemWithCamp::SetNull() {
    HOTFIX(SetNull);
    mIsValid = false;
    m_ItemBK->SetActive(false);
}

void UI_ItemWithCamp::SetCell(int _heroStar, int _selectedNum, int _needNum, int _camp, int _heroTabId) {
    HOTFIX(SetCell, _heroStar, _selectedNum, _needNum, _camp, _heroTabId);
    mIsValid = true;
    m_ItemBK->SetActive(true);
    mNeedNum = _needNum;
    bool anyHero = _heroTabId < 0;
    m_requirement = anyHero ? HeroRequirement{0, _heroStar, _camp} : HeroRequirement{_heroTabId, 0, 0};
    auto fragment = anyHero ? TableWrapper<ItemData>::Instance->GetData(Utility::GetHeroChipByStar(_heroStar)) : nullptr;
    auto hero = anyHero ? nullptr : TableWrapper<HeroData>::Instance->GetData(_heroTabId);
    std::string icon;
    if (fragment) icon = fragment->Icon;
    else if (hero) icon = hero->HeroCard;
    SetActive(!icon.empty());
    if (icon.empty()) return;
    bool isHeroFragment = fragment && fragment->ClassID == static_cast<int>(ItemClassType::HeroFragment);
    const int item = fragment ? fragment->ID : _heroTabId;
    const int quality = fragment ? fragment->Quality : 1;
    constexpr bool kIsChip = true;
    constexpr bool kShowAmount = false;
    constexpr bool kShowLevel = false;
    m_ItemCell->SetItemUI(kIsChip, kShowAmount, kShowLevel, item, _heroStar, _needNum, quality, icon, 0, isHeroFragment, _camp);
    mHeroStarRoot->SetActive(hero || isHeroFragment);
    if (hero) ShowStarRow(_heroStar, m_Stars);
    SetHeroHeadFrameByStarLvl(m_ItemFrame, _heroStar);
    m_ChipCampType->SetEnabled(_camp != 0);
    if (_camp != 0) SetGroupIcon(m_ChipCampType, _camp);
    UpdateItemCount(mIndex, _selectedNum);
}

void UI_ItemWithCamp::UpdateItemCount(int _type, int _selectedNum) {
    HOTFIX(UpdateItemCount, _type, _selectedNum);
    if (_type != mIndex) return;
    mHasMore = _selectedNum >= mNeedNum;
    m_ItemCount->text = std::to_string(_selectedNum) + "/" + std::to_string(mNeedNum);
    SetImageState(mHasMore);
}

void UI_ItemWithCamp::SetImageState(bool _light) {
    HOTFIX(SetImageState, _light);
    for (const Ref<Image>& part : {m_ItemIcon, m_ItemBK, m_ItemFrame, m_ChipCampType}) SetGrey(part, !_light);
    for (const Ref<Image>& star : m_Stars) SetGrey(star, !_light);
    if (!mBlingbling || !mBlinkingControl) return;
    if (_light) mBlinkingControl->PopList(mBlingbling);
    else mBlinkingControl->AddList(mBlingbling);
}
