#include "features/arena/FightRecordRow.h"

#include "core/Global.h"
#include "features/arena/team/TeamHeads.h"
#include "platform/base/Format.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/cells/UI_Team3v3MemberHead.h"

void UI_FightRecordItem::ShowWinner(bool attackerWon, int number) {
    HOTFIX(ShowWinner, attackerWon, number);
    mTitle->text = Format(Global::GetString(5458), number);
    for (const Ref<Image>& icon : {mWinIconAtk, mLoseIconDef}) icon->SetActive(attackerWon);
    for (const Ref<Image>& icon : {mLoseIconAtk, mWinIconDef}) icon->SetActive(!attackerWon);
}

void UI_FightRecordItem::ShowAttacker(const Side& side) {
    HOTFIX(ShowAttacker, side);
    mPlayerNameAtk->text = side.name;
    mPlayerHeadAtk->SetItemUI(side.headId, side.level);
    mPetHeadAtk->SetPetHead(side.petTabId, false);
    ShowHeads(mMemberHeadsAtk, side.heroes, side.levels);
}

void UI_FightRecordItem::ShowDefender(const Side& side) {
    HOTFIX(ShowDefender, side);
    mPlayerNameDef->text = side.name;
    mPlayerHeadDef->SetItemUI(side.headId, side.level);
    mPetHeadDef->SetPetHead(side.petTabId, false);
    ShowHeads(mMemberHeadsDef, side.heroes, side.levels);
}
