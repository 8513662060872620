/*
 * Translates an entry of the battle report into command lists, which the parser then plays in
 * parallel. The round information comes first, then a skill script, the pet's MP or the hits of a
 * buff round, and finally the scripts of the assists. _roundReport, m_receiverIndex and _steamCode
 * form the context: the naming methods and LoadHandlingHits read them, so they must be set before
 * a step is loaded. Actors are referred to by name, because an effect may not exist until an
 * earlier command has created it.
 */
#include "battle/script/SkillScriptLoader.h"

#include "battle/BattleReport.h"
#include "battle/BattleResourcesManager.h"
#include "battle/script/ActorCommands.h"
#include "battle/script/EventCommands.h"
#include "battle/script/HitCommands.h"
#include "battle/script/ILSkillCommand.h"
#include "battle/script/MoveCommands.h"
#include "battle/script/SceneCommands.h"

SkillScriptLoader::SkillScriptLoader(ScriptParser& parser) : SkillScripts(parser), m_parser(parser) {
    _steamCode = 0;
    HOTFIX_CTOR(parser);
}

int SkillScriptLoader::GetSkillScriptID() const {
    HOTFIX(GetSkillScriptID);
    return _skillScriptID;
}

// Gives the command a list of its own, so it waits for no other command. Lists run in the order of
// their creation, so the round information is applied before the skill's first step in the same
// frame.
void SkillScriptLoader::AddNewCommand(Owned<ICommand> command) {
    HOTFIX(AddNewCommand, command);
    Commands commands;
    commands.push_back(std::move(command));
    _scriptParser->AddNewCommandList(commands);
}

// ---- An entry
void SkillScriptLoader::LoadRoundReport(const JsonData& roundReport) {
    HOTFIX(LoadRoundReport, roundReport);
    _roundReport = &roundReport;
    UpdateRoundInfo(roundReport);
    LoadSkillRoundOrBuffRound(roundReport);
    // The entry and its assists get different numbers, which keeps their events and effects apart.
    // If the entry uses 4, two assists use 5 and 6, and the next entry starts with 7.
    ++_steamCode;
    if (const JsonData* assists = roundReport.TryGetValue("assists"))
        for (const JsonData& assist : *assists) {
            LoadSkillScript(assist, true);
            ++_steamCode;
        }
}

static EWhoRound ActingSide(const JsonData& entry) {
    // Buff rounds and pet MP entries have no skill, so they belong to neither side.
    if (!entry.Contains("skill") || !entry.Contains("sender")) return EWhoRound::OtherRound;
    const int sender = entry["sender"];
    // The pet is tested separately, so it counts as ours wherever its number lies.
    const bool isOurs = sender < BattleReport::FirstEnemy || sender == BattleReport::OurPet;
    return isOurs ? EWhoRound::LeftRound : EWhoRound::RightRound;
}

void SkillScriptLoader::UpdateRoundInfo(const JsonData& roundReport) {
    HOTFIX(UpdateRoundInfo, roundReport);
    // An entry without "round" leaves the displayed number as it is.
    if (const JsonData* round = roundReport.TryGetValue("round"))
        AddNewCommand(MakeOwned<ShowRound>(*m_parser, round->As<int>()));
    AddNewCommand(MakeOwned<SetWhoRound>(*m_parser, ActingSide(roundReport)));
}

void SkillScriptLoader::LoadSkillRoundOrBuffRound(const JsonData& roundReport) {
    HOTFIX(LoadSkillRoundOrBuffRound, roundReport);
    // The first match wins: an entry with a skill does not have its "petmp" read, and one with
    // neither is treated as a buff round.
    if (roundReport.Contains("skill")) LoadSkillScript(roundReport, false);
    else if (const JsonData* petMp = roundReport.TryGetValue("petmp"))
        AddNewCommand(MakeOwned<ShowPetMp>(*m_parser, petMp->As<int>()));
    else LoadBuffRound(roundReport);
}

void SkillScriptLoader::LoadBuffRound(const JsonData& roundReport) {
    HOTFIX(LoadBuffRound, roundReport);
    // LoadHandlingHits finds its data through this index, so it must advance together with the
    // loop. Each receiver gets its own list, and they all react in parallel.
    m_receiverIndex = 0;
    for (const JsonData& receiver : roundReport["receivers"]) {
        Commands commands;
        LoadHandlingHits(receiver["id"], commands);
        _scriptParser->AddNewCommandList(commands);
        ++m_receiverIndex;
    }
}

// ---- A skill
void SkillScriptLoader::LoadSkillScript(const JsonData& entry, bool isAssist) {
    HOTFIX(LoadSkillScript, entry, isAssist);
    // For an assist this switches the context, so "sender" and "receiver" now mean the units of
    // the assist and not those of the main entry.
    _roundReport = &entry;
    _skillScriptID = GetScriptId(entry["skill"]);
    // ResPath sits beside the subscripts but contains no steps to play.
    for (const JsonData& subScript : GetScript(_skillScriptID))
        if (subScript.Name() != "ResPath") LoadSubSkillScript(subScript, isAssist);
}

void SkillScriptLoader::LoadSubSkillScript(const JsonData& subScript, bool isAssist) {
    HOTFIX(LoadSubSkillScript, subScript, isAssist);
    static constexpr float kAssistDelay = 0.5F;  // seconds after the skill that is assisted
    // The Receiver subscript is loaded once per receiver: three receivers give three lists with
    // the indices 0 to 2, and none gives no list. Other subscripts are loaded once, with index 0.
    const int count = subScript.Name() == "Receiver" ? (*_roundReport)["receivers"].Count() : 1;
    for (m_receiverIndex = 0; m_receiverIndex < count; ++m_receiverIndex) {
        Commands commands;
        if (isAssist && m_receiverIndex == 0) Add<WaitSecond>(commands, kAssistDelay);
        for (const JsonData& step : subScript) LoadCommand(step, commands);
        _scriptParser->AddNewCommandList(commands);
    }
    m_receiverIndex = 0;
}

// Puts the current number before the name: "hit" becomes "4.hit" while _steamCode is 4. The same
// script played by an assist asks for "5.hit" and so does not react to the event of the main
// skill.
std::string SkillScriptLoader::GetSteamName(std::string eventName) const {
    HOTFIX(GetSteamName, eventName);
    return std::to_string(_steamCode) + "." + eventName;
}

// Adds the receiver's index as well, so that effects of the same kind on two receivers stay
// distinct, for example "4.parry_effect.0" and "4.parry_effect.1".
std::string SkillScriptLoader::UniqueEffectName(std::string effectName) const {
    HOTFIX(UniqueEffectName, effectName);
    return GetSteamName(effectName) + "." + std::to_string(m_receiverIndex);
}

std::string SkillScriptLoader::GetAppellation(const JsonData& actorName) const {
    HOTFIX(GetAppellation, actorName);
    // A step may leave the actor out, which gives an empty name.
    if (actorName.IsNull()) return "";
    if (actorName == "sender") return (*_roundReport)["sender"];
    // Outside the Receiver subscript the index is 0, so this is the first receiver.
    if (actorName == "receiver") return (*_roundReport)["receivers"][m_receiverIndex]["id"];
    // Other names stand for effects of the script. The steps that create and use one must be
    // loaded with the same number and index to get the same name.
    return UniqueEffectName(actorName);
}

void SkillScriptLoader::LoadCommand(const JsonData& step, Commands& to) {
    HOTFIX(LoadCommand, step, to);
    const JsonData& command = step["Command"];
    auto actor = [&](const char* key) { return ActorOf(step, key); };
    auto number = [&](const char* key) { return step[key].As<float>(); };
    // Commands are looked up here first, then in LoadActorCommand, and what neither knows goes to
    // the base class.
    if (command == "HandlingHits") LoadHandlingHits(GetAppellation(step["Actor"]), to);
    else if (command == "PlayAnimation")
        Add<PlayAnimation>(to, actor("Actor"), step["AnimationTrigger"].As<std::string>(), _steamCode);
    else if (command == "CheckEvent") Add<CheckEvent>(to, actor("Sender"), GetSteamName(step["Event"]));
    else if (command == "BackgroundMask") Add<BackgroundMask>(to, number("TargetAlpha"), number("Duration"));
    else if (command == "ShakeCamera") Add<ShakeCamera>(to, number("ShakeTime"), number("ShakePower"));
    else if (command == "PlaySoundEffect") Add<PlaySoundEffect>(to, step["SoundEffectPath"].As<std::string>());
    else if (command == "ILSkillCommand")
        Add<ILSkillCommand>(to, step["HotPatchClassName"].As<std::string>(), step, _scriptParser, Ref<SkillScripts>(this));
    else if (!LoadActorCommand(step, to)) SkillScripts::LoadCommand(step, to);
}

// Returns false, with nothing added, if the command is not one of these, so that the caller can
// try the base class.
bool SkillScriptLoader::LoadActorCommand(const JsonData& step, Commands& to) {
    HOTFIX(LoadActorCommand, step, to);
    const JsonData& command = step["Command"];
    auto actor = [&](const char* key) { return ActorOf(step, key); };
    if (command == "CopyActor")
        Add<CopyActor>(to, GetAppellation(step["CopyActorName"]), actor("ActorName"), actor("ParentActor"));
    else if (command == "WaitDestroy") Add<WaitDestroy>(to, actor("Actor"));
    else if (command == "SetActorActive") Add<SetActorActive>(to, actor("Actor"), step["Active"].As<bool>());
    else if (command == "SetStandPetActorActive") Add<SetStandPetActorActive>(to, actor("Sender"), step["Active"].As<bool>());
    else if (command == "StartGhostShadow")
        Add<StartGhostShadow>(to, actor("ActorName"), step["R"].As<int>(), step["G"].As<int>(), step["B"].As<int>(),
                              step["InitAlpha"].As<float>(), step["Duration"].As<float>(), step["DeltaTime"].As<float>());
    else if (command == "StopGhostShadow") Add<StopGhostShadow>(to, actor("ActorName"));
    else return false;
    return true;
}

// ---- Units that were hit
void SkillScriptLoader::LoadHandlingHits(std::string appellation, Commands& to) {
    HOTFIX(LoadHandlingHits, appellation, to);
    // The data comes from the index but the actor from the name, so the caller must make sure that
    // both mean the same unit.
    const JsonData& hit = (*_roundReport)["receivers"][m_receiverIndex];
    ActorAssistant receiver = ActorNamed(appellation);
    auto has = [&](const char* key) { return hit.Contains(key); };
    auto flag = [&](const char* key) { return JsonDataHelper::GetBoolFromInt(hit, key); };

    // The fields are independent of each other. A hit with damage 120 and hp 380 queues the popup,
    // the relive value, the new HP and then the reaction.
    if (has("damage")) Add<PopupNumbers>(to, receiver, PopupNumbers::EType::Damage, hit["damage"].As<int>(), flag("crit"));
    if (has("cure")) Add<PopupNumbers>(to, receiver, PopupNumbers::EType::Cure, hit["cure"].As<int>(), false);
    if (has("buff")) Add<SetBuff>(to, receiver, hit["buff"]);
    if (has("hp")) {
        // Set before the HP, so that whatever responds to the new HP already finds the right
        // value.
        Add<SetReliveValue>(to, receiver, flag("relive"));
        Add<SetHealth>(to, receiver, SetHealth::EType::hp, hit["hp"].As<std::int64_t>());
    }
    if (has("mp")) Add<SetHealth>(to, receiver, SetHealth::EType::mp, hit["mp"].As<std::int64_t>());
    // A hit that carries "hp" is handled as a reaction, and its "reliveHp" is not read.
    if (has("hp")) LoadReaction(appellation, hit, to);
    else if (has("reliveHp")) LoadRelive(appellation, hit["reliveHp"], to);
}

void SkillScriptLoader::LoadReaction(std::string appellation, const JsonData& hit, Commands& to) {
    HOTFIX(LoadReaction, appellation, hit, to);
    ActorAssistant receiver = ActorNamed(appellation);
    // A buff round has no skill, so its damage causes neither a block nor the injure animation.
    const bool isSkill = _roundReport->Contains("skill");
    // Zero HP is tested first: a unit at zero flashes but plays no block and no injure animation,
    // even if the hit was blocked.
    if (hit["hp"] == 0) Add<SetAttackedFlash>(to, receiver);
    else if (isSkill && JsonDataHelper::GetBoolFromInt(hit, "block")) LoadBlock(appellation, to);
    else if (isSkill && hit.Contains("damage")) {
        Add<SetAttackedFlash>(to, receiver);
        Add<PlayAnimation>(to, receiver, "injure", _steamCode);
    }
}

void SkillScriptLoader::LoadBlock(std::string appellation, Commands& to) {
    HOTFIX(LoadBlock, appellation, to);
    ActorAssistant receiver = ActorNamed(appellation);
    std::string effect = UniqueEffectName("parry_effect");
    Add<SetMirror>(to, ActorNamed(UniqueEffectName("blockEffect")), receiver);  // if the script has created this effect
    // The 1 has no effect, since a Block popup shows text without a number.
    Add<PopupNumbers>(to, receiver, PopupNumbers::EType::Block, 1, false);
    Add<CreateActor>(to, _scriptParser->Stage, effect, BattleEffects::Block, Location(receiver, "Spine", true), receiver,
                     _steamCode);
    // Must follow CreateActor, because SetMirror does nothing when it finds no actor of that name.
    Add<SetMirror>(to, ActorNamed(effect), receiver);
}

void SkillScriptLoader::LoadRelive(std::string appellation, std::int64_t hp, Commands& to) {
    HOTFIX(LoadRelive, appellation, hp, to);
    ActorAssistant receiver = ActorNamed(appellation);
    // Holds back the commands behind it in this list, while the other lists play on.
    Add<WaitSecond>(to, 2.0F);  // until the actor has fallen
    // The actor is made active first, so the particles, material and animation below are applied
    // to an active actor.
    Add<SetActorActive>(to, receiver, true);
    Add<PlayParticleSystem>(to, receiver);
    Add<SetMaterial>(to, receiver, "Base");
    Add<SetHealth>(to, receiver, SetHealth::EType::hp, hp);
    Add<ShowActorHUD>(to, receiver);
    Add<CreateActor>(to, _scriptParser->Stage, UniqueEffectName("reliveEffect"), BattleEffects::Relive,
                     Location(receiver, "UnderFoot", false), receiver, _steamCode);
    Add<PlayAnimation>(to, receiver, "idle", _steamCode);
}
