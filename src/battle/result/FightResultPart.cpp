/*
 * Holds the shared behaviour of the result pages: defaults for derived pages, the display of a
 * player's name, level and head, and the page for a series of fights. That page has two views, and
 * SetOnceBattleUI and SetUI each show one and hide the other. Both use the same head cells and the
 * same button, whose text and action SetEnd replaces on each call.
 */
#include "battle/result/FightResultPart.h"

#include "core/Global.h"
#include "hotpatch/Hotfix.h"
#include "platform/ui/Controls.h"
#include "ui/cells/PlayerRow.h"
#include "ui/cells/UI_Team3v3TeamHead.h"

void UI_FightResultPart::ShowFight(const FightResult& last) { HOTFIX(ShowFight, last); }

void UI_FightHeads::SetHead(Ref<Text> name, Ref<Text> level, Ref<Image> head, std::string playerName, int playerLevel,
                            int headId) {
    HOTFIX(SetHead, name, level, head, playerName, playerLevel, headId);
    name->text = playerName;
    level->text = std::to_string(playerLevel);
    SetHeroHeadIcon(head, headId);
}

bool UI_FightAward::Init() {
    HOTFIX(Init);
    // Without an override there are no cards, and UI_BattleResultPanel::ShowAward hides the page
    // again.
    return false;
}

void UI_FightSeriesResult::Awake() {
    HOTFIX(Awake);
    mFinishBtn->onClick.Subscribe(this, &UI_FightSeriesResult::CloseResult);
}

void UI_FightSeriesResult::CloseResult() {
    HOTFIX(CloseResult);
    // Awake subscribes the button once. What a click does depends on the slot that SetEnd stored
    // last.
    OnFinishEvent.Call();
}

void UI_FightSeriesResult::SetEnd(bool end, Slot<> next) {
    HOTFIX(SetEnd, end, next);
    OnFinishEvent = next;
    static constexpr int kConfirm = 5063;
    static constexpr int kContinue = 5473;
    mBtnDesc->text = Global::GetString(end ? kConfirm : kContinue);
}

void UI_FightSeriesResult::SetOnceBattleUI(const FightInfo& fight, bool end, Slot<> next) {
    HOTFIX(SetOnceBattleUI, fight, end, next);
    SetEnd(end, next);
    mOnceObj->SetActive(true);
    mFinishObj->SetActive(false);
    mAtkHead->SetItemUI(fight.atkHeadId, fight.atkLevel);
    mDefHead->SetItemUI(fight.defHeadId, fight.defLevel);
    mAtkNameOnce->text = fight.atkName;
    mDefNameOnce->text = fight.defName;
}

static void ShowHead(const Ref<UI_Team3v3TeamHead>& head, const FightSide& side) {
    // Either list may be empty, and front() of an empty vector is undefined, so the cell gets
    // zeros instead. Of a whole team, only the first member is shown.
    if (side.heads.empty() || side.levels.empty()) return head->SetItemUI(0, 0);
    head->SetItemUI(side.heads.front(), side.levels.front());
}

void UI_FightSeriesResult::SetUI(std::string score, const FightSide& atk, const FightSide& def, bool end, Slot<> next) {
    HOTFIX(SetUI, score, atk, def, end, next);
    SetEnd(end, next);
    mOnceObj->SetActive(false);
    mFinishObj->SetActive(true);
    mScore->text = score;
    mAtkName->text = atk.name;
    mDefName->text = def.name;
    mAllPointAtk->text = std::to_string(atk.point);
    mAllPointDef->text = std::to_string(def.point);
    mPointAddAtk->text = "(" + FormatPointChange(atk.pointAdd) + ")";
    mPointAddDef->text = "(" + FormatPointChange(def.pointAdd) + ")";
    ShowHead(mAtkHead, atk);
    ShowHead(mDefHead, def);
}
