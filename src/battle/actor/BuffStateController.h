#pragma once
#include "battle/actor/ActorController.h"

struct BuffData;

// What a hit does to one buff of its receiver.
struct BuffInfo {
    FIELDS(BuffInfo, void, id, val)
    enum EffectType { miss = -2, stolen, normal, stealing };
    int id = 0;  // BuffData
    EffectType val = miss;
};

class BuffStateController;

// One buff on an actor: layered, for some rounds, or until all are cleared.
class BuffState : public Object {
    FIELDS(BuffState, void)
public:
    BuffState(Ptr<const BuffData> buffData, int val, BuffStateController& buffStateController);

    int Round = 0;  // left
    int Layer = 0;
    bool IsNumberOfOverlays() const, IsCountdown() const;
    bool IsControl() const;  // has an effect of its own on the model
    bool IsStone() const, IsFrozen() const, IsStun() const, IsSilence() const;
    bool IsExisted() const;
    void Countdown(int newRound);
    bool CanUpdate(const BuffData& buffData) const;
    void UpdateWithBuffData(const BuffData& buffData);
    std::string Icon() const;  // its picture's path; empty: shows none

    void OnAdd(), OnRemove();  // the effect of a control buff; each happens once

private:
    bool IsControlOf(int typeValue) const;
    void Freeze(std::string materialName);
    void Thaw();

    Ref<BuffStateController> _buffStateController;
    Ptr<const BuffData> m_data;
    int _val;
    bool m_applied = false;
};

// The buffs of an actor, as the report tells them: counted down with the rounds, shown on the head display, and the looks
// of stone, ice, stun and silence.
class BuffStateController : public IActorController {
    FIELDS(BuffStateController, IActorController)
public:
    explicit BuffStateController(::Actor& actor);

    void SetBuffStates(const std::vector<BuffInfo>& buffInfos);
    void CountdownBuff(int value);
    void CleanAllBuff();
    bool IsForzenOrStone() const;
    bool IsStun() const;
    std::vector<Ref<BuffState>> IconBuffStates;  // the latest four that have a picture, oldest first

private:
    Ref<BuffState> AddBuff(Ptr<const BuffData> newBuff, int val);  // the new one, or the one that took it in
    void PopUp(const BuffData& buff, float& delay);
    void ApplyEffect(BuffState& state);
    void EndEffect(bool (BuffState::*kind)() const);
    bool HasEffect(bool (BuffState::*kind)() const) const;
    void UpdateNeedUpdateIcon();

    std::vector<Owned<BuffState>> _allBuffStates;  // oldest first
    std::vector<Ref<BuffState>> EffectBuffStatesCache;  // control buffs whose effect is on
};
