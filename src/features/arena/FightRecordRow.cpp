#include "features/arena/FightRecordRow.h"

#include "core/Global.h"
#include "platform/base/Format.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/cells/UI_Team3v3MemberHead.h"
#include "ui/cells/UI_Team3v3TeamHead.h"

static void ShowTeam(std::span<const Ref<UI_Team3v3MemberHead>> heads, const std::vector<int>& heroes, const std::vector<int>& levels) {
    for (std::size_t i = 0; i < heads.size(); ++i) heads[i]->SetItemUI(i < heroes.size() ? heroes[i] : 0, i < levels.size() ? levels[i] : 0, false);
}
void UI_FightRecordItem::ShowWinner(bool attacker, int number) {
    HOTFIX(ShowWinner, attacker, number);
    mTitle->text = Format(Global::GetString(5458), number);
    for (const Ref<Image>& icon : {mWinIconAtk, mLoseIconDef}) icon->SetActive(attacker);
    for (const Ref<Image>& icon : {mLoseIconAtk, mWinIconDef}) icon->SetActive(!attacker);
}
void UI_FightRecordItem::ShowAttacker(const Side& side) {
    HOTFIX(ShowAttacker, side);
    mPlayerNameAtk->text = side.name;
    mPlayerHeadAtk->SetItemUI(side.headId, side.level);
    mPetHeadAtk->SetPetHead(side.petTabId, false);
    ShowTeam(mMemberHeadsAtk, side.heroes, side.levels);
}
void UI_FightRecordItem::ShowDefender(const Side& side) {
    HOTFIX(ShowDefender, side);
    mPlayerNameDef->text = side.name;
    mPlayerHeadDef->SetItemUI(side.headId, side.level);
    mPetHeadDef->SetPetHead(side.petTabId, false);
    ShowTeam(mMemberHeadsDef, side.heroes, side.levels);
}
