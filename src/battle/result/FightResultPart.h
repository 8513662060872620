#pragma once
#include "data/records/BattleRecords.h"
#include "ui/UIBaseItem.h"

class UI_Team3v3TeamHead;

// What one kind of fight adds to the result window. Each kind has a page there: a template of its own in
// sample/templates/Prefabs/UI/FightResult. A feature lays out its page and puts a class of its own on it; the window itself
// stays as it is:
//
//     class UI_FriendHeroHead : public UI_FightHeads {           { "size": [1300, 420], "UI_FriendHeroHead": {}, "children": [
//         void ShowFight(const FightResult& last) override {         { "use": "Assets/Prefabs/UI/FightResult/Heads.prefab" } ] }
//             SetHeads(last.FriendFightinfo);
//         }
//     };
//
// | fight | page, with what stands in for its class |
// | ARENA, ARENA_REPLAY | Arena |
// | FRIEND | Friend |
// | FRIENDBOSS | FriendBoss |
// | GuildBoss | GuildBoss (whole: the window fills it) |
// | Dungeon | Dungeon |
// | WorldBossFight | WorldBoss |
// | GuildBattle | GuildWar, which has its own way out |
// | GuildBattleSixteenRecord | GuildWarReplay |
// | Team3V3, ChampionFight | TeamArena, ChampionArena: UI_FightSeriesResult |
// | those with cards to choose from | Cards: UI_FightAward |
//
// All others show what was won (Rewards) or how to become stronger (Advice).
class UI_FightResultPart : public UIBaseItem {
    FIELDS(UI_FightResultPart, UIBaseItem)
public:
    // Called each time the page is shown. One page may serve several kinds: BattleController::FightType tells which.
    virtual void ShowFight(const FightResult& last);
};

// The two players who fought, side by side. Its looks: FightResult/Heads.
class UI_FightHeads : public UI_FightResultPart {
    FIELDS(UI_FightHeads, UI_FightResultPart, m_atkName, m_atkLvl, m_atkHead, m_defName, m_defLvl, m_defHead)
protected:
    template <class Fight>  // any record of a fight between players
    void SetHeads(const Fight& fight) {
        SetHead(m_atkName, m_atkLvl, m_atkHead, fight.atkName, fight.atkLevel, fight.atkHeadId);
        SetHead(m_defName, m_defLvl, m_defHead, fight.defName, fight.defLevel, fight.defHeadId);
    }
    void SetHead(Ref<Text> name, Ref<Text> level, Ref<Image> head, std::string playerName, int playerLevel, int headId);

    Ref<Text> m_atkName, m_atkLvl, m_defName, m_defLvl;
    Ref<Image> m_atkHead, m_defHead;
};

// The choice between cards after a fight. The feature that deals them derives from this, and switches on the result window's
// m_CloseAwardObj once one has been picked.
class UI_FightAward : public UIBaseItem {
    FIELDS(UI_FightAward, UIBaseItem)
public:
    virtual bool Init();  // whether there are cards
};

struct FightSide {  // after a series of fights
    std::string name;
    int point = 0, pointAdd = 0;
    std::vector<int> heads, levels;  // of the team, or one
};

// The page of fights that come in series: who fought whom after each, and how it stands at the end. Arenas derive from it to
// show whole teams. Its looks: FightResult/Series.
class UI_FightSeriesResult : public UIBaseItem {
    FIELDS(UI_FightSeriesResult, UIBaseItem, mOnceObj, mFinishObj, mAtkHead, mDefHead, mAtkNameOnce, mDefNameOnce, mAtkName,
           mDefName, mAllPointAtk, mAllPointDef, mPointAddAtk, mPointAddDef, mScore, mFinishBtn, mBtnDesc)
public:
    // `end`: the button leaves; otherwise it goes on to the next fight.
    virtual void SetOnceBattleUI(const FightInfo& fight, bool end, Slot<> next);
    virtual void SetUI(std::string score, const FightSide& atk, const FightSide& def, bool end, Slot<> next);

    void SetEnd(bool end, Slot<> next);  // only the button

    void Awake() override;

protected:
    void CloseResult();

    Ref<Node> mOnceObj, mFinishObj;  // one of the two is shown
    Ref<UI_Team3v3TeamHead> mAtkHead, mDefHead;
    Ref<Text> mAtkNameOnce, mDefNameOnce, mAtkName, mDefName, mAllPointAtk, mAllPointDef, mPointAddAtk, mPointAddDef, mScore,
        mBtnDesc;
    Ref<Button> mFinishBtn;
    Slot<> OnFinishEvent;
};
