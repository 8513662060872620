#include "features/devtools/UIMountainBattleFeild.h"

#include "battle/Actor.h"
#include "battle/BattleController.h"
#include "battle/BattleResourcesManager.h"
#include "battle/actor/HealthController.h"
#include "battle/actor/PositionController.h"
#include "battle/hud/UI_ActorHud.h"
#include "battle/script/ActorCommands.h"
#include "battle/script/EventCommands.h"
#include "battle/script/HitCommands.h"
#include "battle/script/MoveCommands.h"
#include "battle/script/ScriptParser.h"
#include "core/TextOrDefault.h"
#include "platform/assets/Template.h"
#include "platform/base/Format.h"
#include "platform/device/Screen.h"
#include "platform/input/Input.h"
#include "platform/render/Gui.h"

static constexpr const char* kBullet = "Prefabs/Bullet/Bullet1";
static constexpr const char* kTitan = "Prefabs/EpicTitan 1";

STATIC_FIELDS(UIMountainBattleFeild, _showGUI)

void UIMountainBattleFeild::Init() {
    HOTFIX(Init);
    _bfc = BattleController::Active;
    for (const char* effect : {kBullet, kTitan}) LoadEffect(effect);
}

void UIMountainBattleFeild::LoadEffect(std::string path) {
    HOTFIX(LoadEffect, path);
    m_loads.Load<Template>(BattleResourcesManager::SupplementPath(path),
                           {this, [path](Ref<Template> effect) {
                                if (BattleResourcesManager::Active)
                                    BattleResourcesManager::Active->SkillPrefabDict[path] = effect;
                            }});
}

// ---- The menu
void UIMountainBattleFeild::Update() {
    HOTFIX(Update);
    if (Input::Down(Keys::F12)) _showGUI = !_showGUI;
}

void UIMountainBattleFeild::OnGui() {
    HOTFIX(OnGui);
    constexpr float kWidth = 190, kHeight = 140, kFromBottom = 160;
    const Rect rect{(static_cast<float>(Screen::viewWidth) - kWidth) * 0.5F, static_cast<float>(Screen::viewHeight) - kFromBottom,
                    kWidth, kHeight};
    if (_showGUI) Gui::Window(1, rect, TextOrDefault(2099051, "菜单（F12）"), [this] { PlayerUnitAction(); });
}

void UIMountainBattleFeild::PlayerUnitAction() {
    HOTFIX(PlayerUnitAction);
    const std::string replay = TextOrDefault(2099052, "再次播放");
    const std::string skip = TextOrDefault(2099053, "跳过战斗");
    const std::string leave = TextOrDefault(2099054, "退出战斗");
    const std::string showNumbers = TextOrDefault(2099056, "数字显血");  // the heroes' health as numbers
    const float before = std::exchange(Gui::style.size, 13);  // fits the texts into the small buttons
    if (Gui::Button({10, 20, 80, 30}, replay)) OnExecuteScirpt();
    if (Gui::Button({100, 20, 80, 30}, skip)) OnSkipBattle();
    if (Gui::Button({80, 60, 30, 30}, "1")) OnSetPlaySpeed1X();
    if (Gui::Button({115, 60, 30, 30}, "▼")) OnSetPlaySpeedDown();
    if (Gui::Button({150, 60, 30, 30}, "▲")) OnSetPlaySpeedUp();
    if (Gui::Button({100, 100, 80, 30}, leave)) OnBattleExit();
    const std::string speed = General(BattleController::PlaySpeed);  // read only now, as the buttons change it
    Gui::Label({20, 65, 70, 30}, Format(TextOrDefault(2099055, "{0}X播放"), speed));
    UI_ActorHud::ShowDigitalHp = Gui::Toggle({15, 105, 80, 30}, UI_ActorHud::ShowDigitalHp, showNumbers);
    Gui::style.size = before;
}

void UIMountainBattleFeild::OnExecuteScirpt() {
    HOTFIX(OnExecuteScirpt);
    if (_bfc) _bfc->OnExecuteScirpt();
}

void UIMountainBattleFeild::OnSkipBattle() {
    HOTFIX(OnSkipBattle);
    if (_bfc) _bfc->SkipBattle();
}

void UIMountainBattleFeild::OnBattleExit() {
    HOTFIX(OnBattleExit);
    if (_bfc) _bfc->OnBattleExit();
}

void UIMountainBattleFeild::SetPlaySpeed(float speed) {
    HOTFIX(SetPlaySpeed, speed);
    Clock::scale = BattleController::PlaySpeed = std::clamp(speed, 1.0F, 10.0F);
}

void UIMountainBattleFeild::OnSetPlaySpeed1X() {
    HOTFIX(OnSetPlaySpeed1X);
    SetPlaySpeed(1);
}

void UIMountainBattleFeild::OnSetPlaySpeedDown() {
    HOTFIX(OnSetPlaySpeedDown);
    SetPlaySpeed(BattleController::PlaySpeed - 1);
}

void UIMountainBattleFeild::OnSetPlaySpeedUp() {
    HOTFIX(OnSetPlaySpeedUp);
    SetPlaySpeed(BattleController::PlaySpeed + 1);
}

// ---- Attacks that are not part of the battle's report
bool UIMountainBattleFeild::HasActors(std::size_t count) const {
    HOTFIX(HasActors, count);
    const bool enough = _bfc && _bfc->OurArmyActorList.size() >= count && _bfc->EnemyActorList.size() >= count;
    if (!enough) Log::Warning("this attack takes " + std::to_string(count) + " heroes on each side");
    return enough;
}

// Plays the steps one after another, in parallel with whatever is already playing.
template <class... Steps>
static void Play(BattleController& battle, Owned<Steps>... steps) {
    Commands list;
    (list.emplace_back(std::move(steps)), ...);
    battle.testScript = true;
    battle.ScriptParser->AddNewCommandList(list);
}

void UIMountainBattleFeild::AddHit(ActorAssistant sender, std::string event, Ref<Actor> target) {
    HOTFIX(AddHit, sender, event, target);
    constexpr int kDamage = 1000;
    const ActorAssistant hit(target);
    Play(*_bfc, MakeOwned<CheckEvent>(sender, event), MakeOwned<PopupNumbers>(hit, PopupNumbers::EType::Damage, kDamage, false),
         MakeOwned<PlayAnimation>(hit, "injure", 0));
}

void UIMountainBattleFeild::OnMeleeAtkButton() {
    HOTFIX(OnMeleeAtkButton);
    if (!HasActors(1)) return;
    Ref<Actor> attacker = _bfc->OurArmyActorList[0];
    Ref<Actor> target = _bfc->EnemyActorList[0];
    const ActorAssistant sender(attacker);
    const Location home(attacker->PositionController->OriginalTransform->Pos());
    Play(*_bfc, MakeOwned<MoveToActor>(sender, ActorAssistant(target), 0.5F, 0.25F),
         MakeOwned<PlayAnimation>(sender, "attack1", 0), MakeOwned<WaitSecond>(0.25F),
         MakeOwned<MoveToPoint>(sender, home, 0.25F));
    AddHit(sender, "0.attackFrame1", target);
}

void UIMountainBattleFeild::OnRemoteAtkButton() {
    HOTFIX(OnRemoteAtkButton);
    if (!HasActors(3)) return;
    Ref<Actor> target = _bfc->OurArmyActorList[2];
    const ActorAssistant sender(_bfc->EnemyActorList[2]), bullet(_bfc, "bullet1");
    const Location middle(target->PositionController->CenterPosition());
    Play(*_bfc, MakeOwned<PlayAnimation>(sender, "attack2", 0));
    Play(*_bfc, MakeOwned<CheckEvent>(sender, "attackFrame1"),
         MakeOwned<CreateActor>(_bfc, "bullet1", kBullet, Location(sender, "LeftHand", false), ActorAssistant(target), -1),
         MakeOwned<MoveToPoint>(bullet, middle, 0.25F), MakeOwned<EmitEvent>(bullet, "0.bulletHit"),
         MakeOwned<DestroyActor>(bullet));
    AddHit(bullet, "0.bulletHit", target);
}

void UIMountainBattleFeild::OnOverallAtkButton() {
    HOTFIX(OnOverallAtkButton);
    if (!HasActors(1)) return;
    const ActorAssistant sender(_bfc->OurArmyActorList[0]), titan(_bfc, "EpicTitan 1");
    Play(*_bfc, MakeOwned<PlayAnimation>(sender, "attack3", 0));
    Play(*_bfc, MakeOwned<CheckEvent>(sender, "attackFrame1"),
         MakeOwned<CreateActor>(_bfc, "EpicTitan 1", kTitan, Location(Vec3(0)), sender, -1), MakeOwned<WaitSecond>(0.5F),
         MakeOwned<EmitEvent>(sender, "0.attackFrame2"), MakeOwned<DestroyActor>(titan));
    for (const Ref<Actor>& enemy : _bfc->EnemyActorList)
        if (enemy && enemy->HealthController->IsAlive()) AddHit(sender, "0.attackFrame2", enemy);
}
