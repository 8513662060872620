#pragma once
#include "battle/result/FightResultPart.h"
#include "platform/motion/Tween.h"

struct GroupAlpha;
class UI_ItemCell;

// The heads of both players after a fight in the crystal arena, with their points.
class UI_ArenaHeroHead : public UI_FightHeads {
    FIELDS(UI_ArenaHeroHead, UI_FightHeads, m_atkIntegral, m_atkAdd, m_defIntegral, m_defAdd, m_scorel, m_scorer)
public:
    void SetHeadInfo(const ArenaFightInfo& info);
    void ShowFight(const FightResult& last) override;

    void Awake() override;

private:
    Ref<Text> m_atkIntegral, m_atkAdd, m_defIntegral, m_defAdd, m_scorel, m_scorer;
};

// The three reward cards after a fight. Whichever card the player picks shows the reward that the server has granted; the others
// show rewards that were not won.
class UI_ArenaAward : public UI_FightAward {
    FIELDS(UI_ArenaAward, UI_FightAward, m_ArenaAwardItem, m_SelectItemObj, m_SelectitemBtn0, m_SelectitemBtn1, m_SelectitemBtn2,
           bg)
public:
    bool Init() override;
    void SelectItemOnClick(int index);
    void Setbg();

    void Awake() override;

private:
    void ShowAwardItem(int index, std::vector<ArenaRewardItem>& rewards, int granted);
    bool ShowReward(int card, const ArenaRewardItem& reward);
    void EnableCards(bool enabled);

    std::array<Ref<UI_ItemCell>, 3> m_ArenaAwardItem;  // one for each card, like the arrays below
    std::array<Ref<GroupAlpha>, 3> m_SelectItemObj;  // the cards' backs
    Ref<Button> m_SelectitemBtn0, m_SelectitemBtn1, m_SelectitemBtn2;
    std::array<Ref<GroupAlpha>, 3> bg;  // the glow behind the cards
    std::array<TweenRef, 3> m_sq1;  // animates the glow
    TweenRef m_sq;  // turns the cards over
    Vec3 m_cellScale{1};  // as set by the template
};
