#pragma once
#include "data/records/BattleRecords.h"
#include "ui/UIBaseItem.h"

class UI_Team3v3TeamHead;

// Base of the pages that the result window shows for single kinds of fight. Each page has a template in
// sample/templates/Prefabs/UI/FightResult. The template names the class that fills the page, so a feature can define its page
// without a change of the result window. For a fight against a friend, Friend.json contains "UI_FriendHeroHead":
//
//     class UI_FriendHeroHead : public UI_FightHeads {
//         void ShowFight(const FightResult& last) override { SetHeads(last.FriendFightinfo); }
//     };
//
// The templates by FightType:
//
//     ARENA, ARENA_REPLAY         Arena
//     FRIEND                      Friend
//     FRIENDBOSS                  FriendBoss
//     GuildBoss                   GuildBoss, filled by the result window itself
//     Dungeon                     Dungeon
//     WorldBossFight              WorldBoss
//     GuildBattle                 GuildWar, with a close button of its own
//     GuildBattleSixteenRecord    GuildWarReplay
//     Team3V3                     TeamArena, derived from UI_FightSeriesResult
//     ChampionFight               ChampionArena, with UI_FightSeriesResult itself
//     FieldFight                  Rewards
//     GuildBattleRecord           none
//     others                      Rewards after a victory, Advice on how to become stronger after a defeat
//
// After some fights the player also picks a reward card (Cards, derived from UI_FightAward).
class UI_FightResultPart : public UIBaseItem {
    FIELDS(UI_FightResultPart, UIBaseItem)
public:
    // Called each time the page is shown. If it serves several kinds of fight, BattleController::FightType tells them apart.
    virtual void ShowFight(const FightResult& last);
};

// Shows the two players of a fight side by side. Template: FightResult/Heads.
class UI_FightHeads : public UI_FightResultPart {
    FIELDS(UI_FightHeads, UI_FightResultPart, m_atkName, m_atkLvl, m_atkHead, m_defName, m_defLvl, m_defHead)
protected:
    template <class Fight>  // any record of a fight between two players
    void SetHeads(const Fight& fight) {
        SetHead(m_atkName, m_atkLvl, m_atkHead, fight.atkName, fight.atkLevel, fight.atkHeadId);
        SetHead(m_defName, m_defLvl, m_defHead, fight.defName, fight.defLevel, fight.defHeadId);
    }
    void SetHead(Ref<Text> name, Ref<Text> level, Ref<Image> head, std::string playerName, int playerLevel, int headId);

    Ref<Text> m_atkName, m_atkLvl, m_defName, m_defLvl;
    Ref<Image> m_atkHead, m_defHead;
};

// Base of the page where the player picks a reward card after a fight. Derived classes have to activate the result window's
// m_CloseAwardObj once a card has been picked.
class UI_FightAward : public UIBaseItem {
    FIELDS(UI_FightAward, UIBaseItem)
public:
    virtual bool Init();  // returns whether there are cards
};

struct FightSide {  // a player's result after a series of fights
    std::string name;
    int point = 0;  // the player's arena points
    int pointAdd = 0;  // how many of them the series has brought; may be negative
    std::vector<int> heads, levels;  // of the whole team, or of the player alone
};

// The page for a series of fights. It shows both players after each fight, and the score at the end. Arenas derive from it to
// show whole teams. Template: FightResult/Series.
class UI_FightSeriesResult : public UIBaseItem {
    FIELDS(UI_FightSeriesResult, UIBaseItem, mOnceObj, mFinishObj, mAtkHead, mDefHead, mAtkNameOnce, mDefNameOnce, mAtkName,
           mDefName, mAllPointAtk, mAllPointDef, mPointAddAtk, mPointAddDef, mScore, mFinishBtn, mBtnDesc)
public:
    // `end`: the button closes the result. Otherwise it continues with the next fight.
    virtual void SetOnceBattleUI(const FightInfo& fight, bool end, Slot<> next);
    virtual void SetUI(std::string score, const FightSide& atk, const FightSide& def, bool end, Slot<> next);

    void SetEnd(bool end, Slot<> next);  // updates only the button

    void Awake() override;

protected:
    void CloseResult();

    Ref<Node> mOnceObj, mFinishObj;  // only one of them is visible
    Ref<UI_Team3v3TeamHead> mAtkHead, mDefHead;
    Ref<Text> mAtkNameOnce, mDefNameOnce, mAtkName, mDefName, mAllPointAtk, mAllPointDef, mPointAddAtk, mPointAddDef, mScore,
        mBtnDesc;
    Ref<Button> mFinishBtn;
    Slot<> OnFinishEvent;
};
