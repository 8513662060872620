#pragma once
#include "ui/UIBaseItem.h"

class UI_Team3v3MemberHead;
class UI_Team3v3PetHead;
class UI_Team3v3TeamHead;

// Shows one fight of a recorded match: both players, their teams and a replay button. Template: Prefabs/UI/Common/FightRecord.
class UI_FightRecordItem : public UIBaseItem {
    FIELDS(UI_FightRecordItem, UIBaseItem, mPlayerNameAtk, mPlayerNameDef, mTitle, mBattleBtn, mWinIconAtk, mLoseIconAtk,
           mWinIconDef, mLoseIconDef, mPlayerHeadAtk, mPlayerHeadDef, mMemberHeadsAtk, mMemberHeadsDef, mPetHeadAtk, mPetHeadDef)
protected:
    template <class Fight>  // any record with the fields below
    void ShowFight(const Fight& fight, int number) {
        videoId = fight.mBattleId;
        ShowWinner(fight.mIsWin, number);
        ShowAttacker({fight.mAtkName, fight.mAtkHeadId, fight.mAtkLevel, fight.mAtkPetTabId, fight.mAtkHeads, fight.mAtkLevels});
        ShowDefender({fight.mDefName, fight.mDefHeadId, fight.mDefLevel, fight.mDefPetTabId, fight.mDefHeads, fight.mDefLevels});
    }

    Ref<Button> mBattleBtn;
    std::int64_t videoId = 0;

private:
    struct Side {  // a player with the team that fought
        std::string name;
        int headId = 0, level = 0, petTabId = 0;
        std::vector<int> heroes;  // ids in the hero table
        std::vector<int> levels;  // of the heroes
    };

    void ShowWinner(bool attackerWon, int number);
    void ShowAttacker(const Side& side);
    void ShowDefender(const Side& side);

    Ref<Text> mPlayerNameAtk, mPlayerNameDef, mTitle;
    Ref<Image> mWinIconAtk, mLoseIconAtk, mWinIconDef, mLoseIconDef;
    Ref<UI_Team3v3TeamHead> mPlayerHeadAtk, mPlayerHeadDef;
    std::array<Ref<UI_Team3v3MemberHead>, 6> mMemberHeadsAtk, mMemberHeadsDef;
    Ref<UI_Team3v3PetHead> mPetHeadAtk, mPetHeadDef;
};
