#pragma once
#include "battle/actor/ActorController.h"

struct BuffData;

// The effect of a hit on one buff of its receiver.
struct BuffInfo {
    FIELDS(BuffInfo, void, id, val)
    enum EffectType { miss = -2, stolen, normal, stealing };  // see BattleReport.h
    int id = 0;  // id in BuffData
    EffectType val = miss;
};

class BuffStateController;

// A buff on an actor. It either counts layers, lasts for a number of rounds, or stays until all buffs are removed.
class BuffState : public Object {
    FIELDS(BuffState, void)
public:
    BuffState(Ptr<const BuffData> buffData, int val, BuffStateController& buffStateController);

    int Round = 0;  // remaining rounds
    int Layer = 0;
    bool IsNumberOfOverlays() const;  // the buff counts layers
    bool IsCountdown() const;  // the buff lasts for a number of rounds
    bool IsControl() const;  // the buff has a visible effect: stone, ice, stun or silence
    bool IsStone() const;
    bool IsFrozen() const;
    bool IsStun() const;
    bool IsSilence() const;
    bool IsExisted() const;  // false once its last round is over
    void Countdown(int newRound);
    bool CanUpdate(const BuffData& buffData) const;  // a new buff with this data extends this one instead of being added
    void UpdateWithBuffData(const BuffData& buffData);
    std::string Icon() const;  // path of the icon; empty if there is none

    void OnAdd();  // starts the effect of a control buff
    void OnRemove();  // ends the effect of a control buff

private:
    bool IsControlOf(int typeValue) const;
    void Freeze(std::string materialName);
    void Thaw();

    Ref<BuffStateController> _buffStateController;
    Ptr<const BuffData> m_data;
    int _val;  // BuffInfo::EffectType
    bool m_applied = false;  // the effect of a control buff is active
};

// The buffs of an actor, according to the battle report. Counts down their rounds, shows them on the head display, and applies
// the effects of stone, ice, stun and silence.
class BuffStateController : public IActorController {
    FIELDS(BuffStateController, IActorController)
public:
    explicit BuffStateController(::Actor& actor);

    void SetBuffStates(const std::vector<BuffInfo>& buffInfos);  // adds or extends these buffs and shows their texts
    void CountdownBuff(int value);
    void CleanAllBuff();
    bool IsForzenOrStone() const;
    bool IsStun() const;
    std::vector<Ref<BuffState>> _iconBuffStatesCache;  // the latest four with an icon, oldest first

private:
    Ref<BuffState> AddBuff(Ptr<const BuffData> newBuff, int val);  // returns the new buff, or the existing one that was extended
    void ShowBuffText(const BuffData& buff, float& delay);
    void ApplyEffect(BuffState& state);
    void EndEffect(bool (BuffState::*kind)() const);
    bool HasEffect(bool (BuffState::*kind)() const) const;
    void UpdateNeedUpdateIcon();

    std::vector<Owned<BuffState>> _allBuffStates;  // in the order in which they were last received
    std::vector<Ref<BuffState>> EffectBuffStatesCache;  // control buffs with an active effect
};
