/*
 * Builds a stage on which tests can place single heroes without a BattleController. Make loads the
 * tables, creates the field with its cameras, loads the assets and adds twelve slots; AddHero then
 * puts actors on these slots, and their skill events are collected in `events`. The order within
 * Make matters: Load needs the BattleResourcesManager that was added to the field, and it fills
 * the renderer and the popup manager that AddCameras creates.
 */
#include "battle/Battlefield.h"

#include <filesystem>

#include "battle/Actor.h"
#include "battle/BattleResourcesManager.h"
#include "battle/hud/UI_PopupNumberManager.h"
#include "battle/rendering/ShadowProjector.h"
#include "core/ResolutionChecker.h"
#include "data/TableWrapper.h"
#include "data/tables/ClientTables.h"
#include "data/tables/HeroTables.h"
#include "data/tables/SkillTables.h"
#include "data/tables/StageTables.h"
#include "platform/assets/Template.h"
#include "platform/device/App.h"
#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Frame.h"
#include "platform/ui/Canvas.h"
#include "support/Paths.h"

const std::vector<int> Battlefield::heroes{1001, 2001, 3001, 4001, 5001, 6001, 1002, 2002};

// Tests the condition before each frame, so nothing runs if it already holds. The limit is about
// 100 seconds of game time (3000 frames of 1/30 second); beyond it the exception stops a test that
// would otherwise hang.
static void RunFramesUntil(const std::function<bool()>& over) {
    for (int frame = 0; !over(); ++frame) {
        if (frame > 3000) throw std::runtime_error("the battlefield does not load");
        Clock::Advance(1.0 / 30);
        Frame::Run();
    }
}

// Returns once the table is loaded, so the tables are loaded one after the other.
template <class T>
static void LoadTable(const std::string& file) {
    RoutineRef load = Routines::Start(TableWrapper<T>::Load(file));
    RunFramesUntil([&] { return load.Done(); });
}

Ref<Battlefield> Battlefield::Make() {
    App::packageFolder = std::string(kBuildFolder) + "/sample";
    LoadTable<HeroData>("Table/Hero");
    LoadTable<BuffData>("Table/Buff");
    LoadTable<ColorText>("Table/ColorText");
    LoadTable<GroupIconData>("Table/GroupIcon");
    LoadTable<LanguageData>("Table/Languages_en");
    LoadTable<MapDesData>("Table/MapDes");
    Ref<Battlefield> field = Node::Make("field")->Add<Battlefield>();
    field->node().Add<BattleResourcesManager>();
    field->node().Add<ResolutionChecker>();
    Main = field;
    field->AddCameras();
    field->Load();
    for (int i = 0; i < 12; ++i) {  // three rows of two for each side, facing each other
        Ref<Node> slot = field->m_slots.emplace_back(Node::Make("slot", field->node()));
        const float side = i < 6 ? -1 : 1;
        // For example, i = 4 gives side -1, column 4 % 6 / 3 = 1 and row 4 % 3 = 1. The distance
        // is 1.9 + 2.6 + 0.4 = 4.9, so the slot is at x = -4.9, z = -0.2. i = 10 gives the same
        // place mirrored, at x = 4.9.
        const auto column = static_cast<float>(i % 6 / 3);  // 0: in front, 1: in the back
        const auto row = static_cast<float>(i % 3);
        const float distance = 1.9F + column * 2.6F + row * 0.4F;  // from the centre
        slot->SetPos({side * distance, 0, 2 - row * 2.2F});
        slot->SetAngles({0, 90, 0});
        // All slots are turned by the same 90 degrees, which lays their z axis along the world's x
        // axis. The negative z scale of the right side then mirrors it to face the left side.
        slot->SetLocalScale({1, 1, -side});
    }
    return field;
}

void Battlefield::AddCameras() {
    Ref<Node> eye = Node::Make("Main Camera", node());
    eye->SetPos({0, 5.5F, -11});
    eye->SetAngles({22, 0, 0});
    Ref<Camera> camera = eye->Add<Camera>();
    camera->main = true;
    camera->fov = 45;
    camera->background = Color::Parse("#31402F");
    Ref<Node> background = Node::Make("", eye);
    const float distance = 25;
    // The factor follows from the field of view: 2 * tan(45 / 2 degrees) is about 0.83, so the
    // picture is 20.75 high at distance 25. It has to change together with `fov`.
    const float height = distance * 0.83F;  // fills the screen
    background->SetLocalPos({0, 0, distance});
    background->SetLocalScale({height * 16 / 9, height, 1});
    m_background = background->Add<Renderer>();
    HudCamera = Node::Make("Hud Camera", node())->Add<Camera>();
    HudCamera->node().SetPos({0, 1000, 0});
    // Clearing only the depth keeps the picture of the main camera, over which the hud is drawn.
    // The mask below takes in all layers except "Actor", so this camera does not draw the actors
    // again.
    HudCamera->clear = Camera::Depth;
    HudCamera->depth = 1;
    HudCamera->orthographic = true;
    HudCamera->mask = ~(1 << Layer("Actor"));
    Ref<Node> canvas = Node::Make("hud", node());
    canvas->Add<Canvas>()->camera = HudCamera;
    canvas->Add<CanvasScaler>();
    HudRoot = Node::Make("HudRoot", canvas);
    m_popups = Node::Make("popups", canvas)->Add<UI_PopupNumberManager>();
}

void Battlefield::Load() {
    auto& resources = *BattleResourcesManager::Active;
    for (int id : heroes) {
        auto hero = TableWrapper<HeroData>::Instance->GetData(id);
        // Indexing alone adds an empty entry for the path, which the loops below fill. Heroes who
        // share a path share the entry, so it is loaded once.
        resources.HeroPrefabDict[hero->Prefab];
        resources.SkinPrefabDict[hero->Skin];
        resources.WeaponPrefabDict[hero->Weapon];
    }
    // The callbacks keep references to this local count and to the entries they fill, so Load has
    // to stay in RunFramesUntil until the count is back at 0. The count goes up before the load is
    // started, so a callback that comes at once is also counted correctly.
    int pending = 0;
    auto load = [&]<class T>(const std::string& path, Ref<T>& asset) {
        ++pending;
        auto keep = [&pending, &asset](Ref<T> loaded) {
            asset = loaded;
            --pending;
        };
        m_loads.Load<T>(BattleResourcesManager::SupplementPath(path), {this, keep});
    };
    for (auto* templates : {&resources.HeroPrefabDict, &resources.SkinPrefabDict, &resources.WeaponPrefabDict,
                            &resources.UIPrefabDict, &resources.OtherPrefabDict})
        for (auto& [path, asset] : *templates) load(path, asset);
    for (auto* materials : {&resources.CommonSkinMaterialDict, &resources.ShadowMaterialDict})
        for (auto& [path, asset] : *materials) load(path, asset);
    load("Prefabs/UI/DamageNumber", m_popups->DamageNumber);
    load("Prefabs/UI/CritDamageNumber", m_popups->CritDamageNumber);
    load("Prefabs/UI/CureNumber", m_popups->CureNumber);
    load("Prefabs/UI/ColorText", m_popups->ColorText);
    auto background = m_loads.Load<Texture>("Assets/ArtRes/Map/meadow.jpg");
    // The background has no callback and is not part of `pending`, so it is waited for separately.
    RunFramesUntil([&] { return pending == 0 && background.Done(); });
    m_background->materials = {Material::Make(Shader::Find("Unlit/Texture"))};
    m_background->materials[0]->mainTexture = background.Result();
}

// The hero's prefab must be one that Load has fetched, and posId must be from 0 to 11, otherwise
// `at` throws. Positions 0 to 5 get ForceId 0 and 6 to 11 get ForceId 1: 7 / 6 is 1.
Ref<Actor> Battlefield::AddHero(int heroId, int posId, std::int64_t hp, std::int64_t mp) {
    auto hero = TableWrapper<HeroData>::Instance->GetData(heroId);
    Ref<Actor> actor = BattleResourcesManager::Active->HeroPrefabDict.at(hero->Prefab)->Make()->Get<Actor>();
    actor->Stage = this;
    actor->Init(heroId, 0, 10 + posId, posId, 100, hp, mp);
    actor->ChangeEquipment();
    actor->SetTransform(m_slots.at(static_cast<std::size_t>(posId)), 1);
    actor->SetShadowPoint(ShadowType::Point);
    actor->SetHUD();
    actor->ForceId = posId / 6;
    return actor;
}

void Battlefield::AddSkillEvent(Ref<Actor> sender, std::string name) {
    events.push_back(std::to_string(sender->PosId) + ":" + name);
}
