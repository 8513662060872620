/*
 * Keeps the buffs of an actor and the visible effects of control buffs. SetBuffStates adds or
 * extends states and then starts their effects; the stage's round event runs CountdownBuff, which
 * removes the expired ones. Both end by rebuilding the icons. _allBuffStates owns the states,
 * while the effect and icon lists only refer to them, so these references must go when a state is
 * destroyed.
 */
#include "battle/actor/BuffStateController.h"

#include "battle/Actor.h"
#include "battle/BattleStage.h"
#include "battle/actor/AnimationController.h"
#include "battle/actor/HealthController.h"
#include "battle/actor/HudController.h"
#include "battle/actor/RenderController.h"
#include "battle/hud/UI_PopupNumberManager.h"
#include "battle/rendering/MaterialConstant.h"
#include "data/TableWrapper.h"
#include "data/tables/SkillTables.h"
#include "ui/UIBaseElement.h"

static constexpr int kLayered = -1;  // BuffData::Round of buffs that count layers
static constexpr int kControl = 9;  // BuffData::Type of control buffs

namespace {
// Numbered from 1, so stone is 1 and silence is 4. A control buff with another TypeValue is
// tracked but has no effect in OnAdd.
enum ControlType { Stone = 1, Frozen, Stun, Silence };  // BuffData::TypeValue of control buffs
}  // namespace

// ---- One buff
BuffState::BuffState(Ptr<const BuffData> buffData, int val, BuffStateController& buffStateController)
    : _buffStateController(buffStateController), m_data(std::move(buffData)), _val(val) {
    // A table Round of -1 starts with one layer and a Round of 3 with three rounds. With 0 neither
    // applies, and the buff stays until CleanAllBuff.
    if (IsNumberOfOverlays()) Layer = 1;
    if (IsCountdown()) Round = m_data->Round;
    HOTFIX_CTOR(val, buffStateController);
}

bool BuffState::IsNumberOfOverlays() const {
    HOTFIX(IsNumberOfOverlays);
    return m_data->Round == kLayered;
}

bool BuffState::IsCountdown() const {
    HOTFIX(IsCountdown);
    return m_data->Round > 0;
}

bool BuffState::IsControl() const {
    HOTFIX(IsControl);
    return m_data->Type == kControl;
}

bool BuffState::IsControlOf(int typeValue) const {
    HOTFIX(IsControlOf, typeValue);
    return IsControl() && m_data->TypeValue == typeValue;
}

bool BuffState::IsStone() const {
    HOTFIX(IsStone);
    return IsControlOf(ControlType::Stone);
}

bool BuffState::IsFrozen() const {
    HOTFIX(IsFrozen);
    return IsControlOf(ControlType::Frozen);
}

bool BuffState::IsStun() const {
    HOTFIX(IsStun);
    return IsControlOf(ControlType::Stun);
}

bool BuffState::IsSilence() const {
    HOTFIX(IsSilence);
    return IsControlOf(ControlType::Silence);
}

bool BuffState::IsExisted() const {
    HOTFIX(IsExisted);
    return !IsCountdown() || Round > 0;
}

void BuffState::Countdown(int newRound) {
    HOTFIX(Countdown, newRound);
    // Each call takes off one round, so a buff with Round 2 ends at the second call.
    if (IsCountdown()) Round = std::max(Round - 1, 0);
}

bool BuffState::CanUpdate(const BuffData& buffData) const {
    HOTFIX(CanUpdate, buffData);
    // Control buffs match by effect, not by ID: a stun from another skill extends the present
    // stun. An actor therefore has at most one state for each control effect.
    if (IsControl() && buffData.Type == kControl) return m_data->TypeValue == buffData.TypeValue;
    return m_data->ID == buffData.ID;
}

void BuffState::UpdateWithBuffData(const BuffData& buffData) {
    HOTFIX(UpdateWithBuffData, buffData);
    if (!CanUpdate(buffData)) return;
    if (IsNumberOfOverlays()) ++Layer;
    // A control buff keeps the longer time: with 3 rounds left, a new one of 2 leaves 3. Other
    // buffs restart, so the same case gives 2.
    if (IsCountdown()) Round = IsControl() ? std::max(Round, buffData.Round) : buffData.Round;
}

// If the table names two icons, the first is for the actor that has stolen the buff, the second for the one that has lost it.
std::string BuffState::Icon() const {
    HOTFIX(Icon);
    std::string name = m_data->Icon;
    if (std::size_t comma = name.find(','); comma != name.npos) {
        // For "a,b", stealing gives "a", stolen gives "b" and normal gives no icon. A single name
        // is used whatever _val is.
        if (_val == BuffInfo::stealing) name = name.substr(0, comma);
        else if (_val == BuffInfo::stolen) name = name.substr(comma + 1);
        else name.clear();
    }
    return name.empty() ? "" : UIImagePath(name);
}

// Thaw reverses these three steps, so a change here needs its counterpart there.
void BuffState::Freeze(std::string materialName) {
    HOTFIX(Freeze, materialName);
    Ref<Actor> actor = _buffStateController->Actor;
    actor->AnimationController->PauseAnimation();
    actor->RenderController->StopParticleSystem();
    actor->RenderController->ChangeMaterial(materialName);
}

void BuffState::Thaw() {
    HOTFIX(Thaw);
    Ref<Actor> actor = _buffStateController->Actor;
    actor->AnimationController->ContinueAnimation();
    actor->RenderController->PlayParticleSystem();
    // Restores the base material without looking at other effects. This is why ApplyEffect ends
    // ice before stone starts, and the reverse.
    actor->RenderController->ChangeMaterial(MaterialConstant::Base);
    if (IsStone()) actor->ShowGravel();
    else actor->ShowCrushedIce();
}

void BuffState::OnAdd() {
    HOTFIX(OnAdd);
    // Lets OnRemove undo only what was started here, and only once.
    m_applied = true;
    Ref<Actor> actor = _buffStateController->Actor;
    if (IsStone()) Freeze(MaterialConstant::Stone);
    if (IsFrozen()) Freeze(MaterialConstant::Ice);
    if (IsStun()) {
        actor->AnimationController->SetTriggerForAnimation("stun");
        actor->AnimationController->SetBoolForAnimation("isStunState", true);
        actor->ShowStunStar();
    }
    if (IsSilence()) actor->HudController->SetSilence(true);
}

void BuffState::OnRemove() {
    HOTFIX(OnRemove);
    if (!std::exchange(m_applied, false)) return;  // the effect was replaced before, or the actor was dead
    Ref<Actor> actor = _buffStateController->Actor;
    if (IsStone() || IsFrozen()) Thaw();
    if (IsStun()) {
        actor->AnimationController->SetBoolForAnimation("isStunState", false);
        actor->HideStunStar();
    }
    if (IsSilence()) actor->HudController->SetSilence(false);
}

// ---- All buffs of an actor
static constexpr std::size_t IconBuffStatesCacheMaxLength = 4;
static constexpr float kTextInterval = 0.4F;

BuffStateController::BuffStateController(::Actor& actor) : IActorController(actor) {
    // Without a stage there is no round event, so nothing counts down unless CountdownBuff is
    // called directly.
    if (actor.Stage) actor.Stage->NumberOfRoundsChangedHander.Subscribe(this, &BuffStateController::CountdownBuff);
    HOTFIX_CTOR(actor);
}

void BuffStateController::SetBuffStates(const std::vector<BuffInfo>& buffInfos) {
    HOTFIX(SetBuffStates, buffInfos);
    std::vector<Ref<BuffState>> added;
    float delay = 0;
    for (const BuffInfo& info : buffInfos) {
        // A miss shows its text without delay and adds no buff.
        if (info.val == BuffInfo::miss) {
            if (UI_PopupNumberManager::Active) UI_PopupNumberManager::Active->AddPopupText(Actor, {}, PopupNumberType::Miss, 0);
            continue;
        }
        Ptr<const BuffData> buff = TableWrapper<BuffData>::Instance->GetData(info.id);
        if (!buff) continue;
        added.push_back(AddBuff(buff, info.val));
        ShowBuffText(*buff, delay);
    }
    // Effects start after the whole list has been added, in list order: if it brings stone and
    // then ice, ice remains. A dead actor gets the buffs but no effects. A state that occurs twice
    // in added is started once, as ApplyEffect skips active ones.
    for (const Ref<BuffState>& state : added)
        if (state->IsControl() && !Actor->HealthController->IsDead()) ApplyEffect(*state);
    UpdateNeedUpdateIcon();
}

void BuffStateController::ShowBuffText(const BuffData& buff, float& delay) {
    HOTFIX(ShowBuffText, buff, delay);
    Ptr<const ColorText> text = TableWrapper<ColorText>::Instance->GetData(buff.ColorTextId);
    // A buff without text returns before the delay grows, so it leaves no gap between the others.
    if (buff.ColorTextId <= 0 || !text) return;
    if (UI_PopupNumberManager::Active) UI_PopupNumberManager::Active->AddPopupText(Actor, text, PopupNumberType::Buff, delay);
    // The caller's delay grows with each text: three texts appear at 0, 0.4 and 0.8.
    delay += kTextInterval;
}

Ref<BuffState> BuffStateController::AddBuff(Ptr<const BuffData> newBuff, int val) {
    HOTFIX(AddBuff, newBuff, val);
    auto& all = _allBuffStates;
    // At most one state is extended, the first that accepts the data.
    auto same = std::find_if(all.begin(), all.end(), [&](const auto& state) { return state->CanUpdate(*newBuff); });
    if (same == all.end()) return all.emplace_back(MakeOwned<BuffState>(newBuff, val, *this));
    (*same)->UpdateWithBuffData(*newBuff);
    // Moves the extended state to the end, where new ones are added too: receiving A again turns
    // A, B, C into B, C, A. The icons depend on this order, and back() is then the state to
    // return.
    std::rotate(same, same + 1, all.end());
    return all.back();
}

// An actor cannot be stone and ice at the same time: the later effect replaces the earlier one.
void BuffStateController::ApplyEffect(BuffState& state) {
    HOTFIX(ApplyEffect, state);
    if (std::ranges::count(EffectBuffStatesCache, Ref<BuffState>(state))) return;  // already active
    // Ends only the effect. The replaced buff stays in _allBuffStates with its rounds and icon,
    // and its effect does not return by itself when the later one ends.
    if (state.IsStone()) EndEffect(&BuffState::IsFrozen);
    if (state.IsFrozen()) EndEffect(&BuffState::IsStone);
    state.OnAdd();
    EffectBuffStatesCache.emplace_back(state);
}

void BuffStateController::EndEffect(bool (BuffState::*kind)() const) {
    HOTFIX(EndEffect, kind);
    auto& active = EffectBuffStatesCache;
    // kind is one of the BuffState tests such as IsFrozen, called on each active state.
    auto found = std::find_if(active.begin(), active.end(), [&](const Ref<BuffState>& state) { return ((*state).*kind)(); });
    if (found == active.end()) return;
    // Copied before erase, which makes the iterator invalid.
    Ref<BuffState> state = *found;
    active.erase(found);
    state->OnRemove();
}

// Looks at active effects, not at buffs: a stone buff whose effect was replaced by ice does not
// count.
bool BuffStateController::HasEffect(bool (BuffState::*kind)() const) const {
    HOTFIX(HasEffect, kind);
    const auto& active = EffectBuffStatesCache;
    return std::any_of(active.begin(), active.end(), [&](const Ref<BuffState>& state) { return ((*state).*kind)(); });
}

bool BuffStateController::IsForzenOrStone() const {
    HOTFIX(IsForzenOrStone);
    return HasEffect(&BuffState::IsFrozen) || HasEffect(&BuffState::IsStone);
}

bool BuffStateController::IsStun() const {
    HOTFIX(IsStun);
    return HasEffect(&BuffState::IsStun);
}

void BuffStateController::CountdownBuff(int value) {
    HOTFIX(CountdownBuff, value);
    for (const auto& state : _allBuffStates) state->Countdown(value);
    // Runs backwards, so that erasing an entry does not shift those still to be visited.
    for (std::size_t i = _allBuffStates.size(); i-- > 0;) {
        if (_allBuffStates[i]->IsExisted()) continue;
        // Taken out of the list to keep the state alive until OnRemove has ended its effect; it is
        // destroyed at the end of this pass.
        Owned<BuffState> ended = std::move(_allBuffStates[i]);
        _allBuffStates.erase(_allBuffStates.begin() + static_cast<std::ptrdiff_t>(i));
        std::erase(EffectBuffStatesCache, Ref<BuffState>(ended));
        ended->OnRemove();
    }
    UpdateNeedUpdateIcon();
}

void BuffStateController::CleanAllBuff() {
    HOTFIX(CleanAllBuff);
    // The effects must end before clear destroys their states. The exchange empties the cache
    // first, so no reference to them remains there.
    for (const Ref<BuffState>& state : std::exchange(EffectBuffStatesCache, {})) state->OnRemove();
    _allBuffStates.clear();
    UpdateNeedUpdateIcon();
}

void BuffStateController::UpdateNeedUpdateIcon() {
    HOTFIX(UpdateNeedUpdateIcon);
    _iconBuffStatesCache.clear();
    // Collects from the newest backwards but inserts at the front, so the result is oldest first.
    // Of six buffs with icons, the third to sixth are shown. A buff without an icon does not use
    // up a place.
    for (std::size_t i = _allBuffStates.size(); i-- > 0 && _iconBuffStatesCache.size() < IconBuffStatesCacheMaxLength;)
        if (!_allBuffStates[i]->Icon().empty()) _iconBuffStatesCache.insert(_iconBuffStatesCache.begin(), _allBuffStates[i]);
    Actor->HudController->UpdateBuffIcon(_iconBuffStatesCache);
}
