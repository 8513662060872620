/*
 * Runs Lua patches against the client itself: its player data, messages, windows, lists and
 * battle. A test sets up state in C++, hands objects to Lua as globals or lets the patch find
 * them, then compares what Lua reports as text with the C++ values. The other way round, it runs
 * Lua assignments and calls and looks at the C++ objects afterwards. Patch classes are found by
 * their full name, such as "HotPatchProj.HP_Shop", so the script has to be loaded before the
 * client object that asks for its class.
 */
#include <gmock/gmock.h>

#include "battle/Actor.h"
#include "battle/BattleTest.h"
#include "battle/actor/HealthController.h"
#include "battle/script/ILSkillCommand.h"
#include "battle/script/ScriptParser.h"
#include "battle/script/SkillScriptLoader.h"
#include "core/Global.h"
#include "core/json/JsonExt.h"
#include "data/GameConfigData.h"
#include "platform/ui/Button.h"
#include "platform/ui/Layout.h"
#include "platform/ui/LoopList.h"
#include "support/ClientTest.h"
#include "support/PatchScript.h"
#include "support/WidgetTest.h"
#include "ui/UIILBase.h"
#include "ui/boxes/MsgBox.h"
#include "ui/cells/UI_HeroHeadGridItem.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/input/UIEventTrigger.h"
#include "ui/stage/UI3D.h"

using testing::Contains;
using testing::HasSubstr;

// A patch can read, change and call the same as the client's own code.

TEST_F(ClientTest, APatchReadsAndChangesThePlayersState) {
    LogInAndEnter();
    PatchScript patch;
    PlayerData& player = *GameManager::PlayerData();
    ASSERT_GT(player.m_Roles.size(), 1u);
    player.m_Roles[1]->m_roleLevel = 42;
    patch.Run("player = GameManager.PlayerData()");
    // Lua counts lists from 1, so this is m_Roles[1] in C++.
    patch.Run("hero = player.m_Roles[2]");
    const std::string guid = std::to_string(player.m_Roles[1]->m_guid);
    // Evaluate answers with text, so the expected values are turned into strings as well. They
    // come from the live objects where the account or the tables decide them.
    const std::pair<std::string, std::string> asked[] = {
        {"#player.m_Roles", std::to_string(player.m_Roles.size())},
        {"hero.m_roleLevel", "42"},
        {"hero.m_attrVals[0] ~= nil", "true"},  // 0 is a key of the map, not a list index
        {"RefType.new(hero):GetField('m_roleLevel')", "42"},
        {"hero.m_heroData.Name", std::to_string(player.m_Roles[1]->m_heroData->Name)},
        {"player:GetRole(" + guid + ") == hero", "true"},
        {"player:GetRole(-1)", "nil"},
        {"player.m_TimerManager:GetTime(-6)", std::to_string(player.m_TimerManager.GetTime(-6))},
        {"_G['TableWrapper<HeroData>'].Instance:GetData(hero.m_tabId).Name", std::to_string(player.m_Roles[1]->m_heroData->Name)},
        {"#_G['TableWrapper<HeroData>'].Instance:GetDictionary()",
         std::to_string(TableWrapper<HeroData>::Instance->GetDictionary().size())},
        {"GameManager.GameData().m_sid", std::to_string(GameManager::GameData()->m_sid)},
        {"GameManager.GameData().m_account", *GameManager::GameData()->m_account},
        {"GameConfigData.playerMaxLevel", std::to_string(GameConfigData::playerMaxLevel)},
        {"GameConfigData.SevenActivityTime", "-2001"},
        {"TableManager.s_bFinish", "true"},
    };
    for (const auto& [expression, answer] : asked) EXPECT_EQ(patch.Evaluate(expression), answer) << expression;

    const std::size_t heroes = player.m_Roles.size();
    // The first element would fit and the second does not. The list must not be left half
    // replaced.
    EXPECT_THAT(patch.Evaluate("pcall(function() player.m_Roles = { hero, 1 } end)"), HasSubstr("false"));
    EXPECT_EQ(player.m_Roles.size(), heroes);  // a failed assignment changes nothing
    patch.Run(R"(
        hero.m_roleLevel = 43
        GameConfigData.playerMaxLevel = 7
        player.mGuildSkillTabIds = { 3, 4 }
        local guild = GuildBaseData.new()
        guild.mGuildLevel = 6
        player.mBaseGuildData = guild
        made = S_Item.new()
        made.m_tableId = 20201
        player.m_AllItems = { made })");
    EXPECT_EQ(player.m_Roles[1]->m_roleLevel, 43);
    EXPECT_EQ(GameConfigData::playerMaxLevel, 7);
    EXPECT_EQ(player.mGuildSkillTabIds, (std::vector{3, 4}));
    EXPECT_EQ(player.mBaseGuildData.mGuildLevel, 6);
    ASSERT_EQ(player.m_AllItems.size(), 1u);
    EXPECT_EQ(player.m_AllItems[0]->m_tableId, 20201);
    // Not every setting can be written: assigning to this one raises an error in Lua, which pcall
    // reports as false.
    EXPECT_THAT(patch.Evaluate("pcall(function() GameConfigData.MaxGuideId = 1 end)"), HasSubstr("false"));

    player.m_Roles.clear();  // a record that the patch holds stays valid
    EXPECT_EQ(patch.Evaluate("hero.m_roleLevel"), "43");
    // Reading past the end of a list gives nil, as with a Lua table.
    EXPECT_EQ(patch.Evaluate("player.m_Roles[1]"), "nil");
}

TEST_F(ClientTest, PatchCanReceiveAndSendItsOwnMessages) {
    LogInAndEnter();
    PatchScript patch(R"(
        GameManager.GameNet():RegisterDelegate(60000, function(msg)
            kept = msg.list
            names = ""
            for key, value in pairs(msg.who) do names = names .. key .. "=" .. value .. " " end
            heard = #msg.list .. " " .. msg.list[2].num .. " " .. tostring(msg.missing) .. " " .. names
            GameManager.PlayerData().mChampionArenaResultJsonData = msg.list
            msg.list[1].num = 9
            NetGameManager.sendmsg(60001, { ids = { 3, 4 }, who = msg.who, first = msg.list[1] })
            NetGameManager.sendmsg(60002, {})
        end)
        Net = class { "P.Net" }
        function Net.static.doWhenMsg(net, id)
            last = id
            original:Invoke(net, id)
        end)");
    patch.Run("original = PatchToGameInvoker.new(NetGameManager, 'doWhenMsg', Net)");
    // The handler is registered by now; the push gives the server's message the id 60000 and t.Run
    // lets it arrive.
    servers->Run(
        "ids.game.ASK = 60000 ids.game.TELL = 60001 push('ASK', { list = { { num = 1 }, { num = 2 } }, who = { name = 'Ann', level = 5 } })");
    t.Run(1);
    // pairs visits the keys in no fixed order, so both orders are right.
    EXPECT_THAT(patch.Evaluate("heard"), testing::AnyOf("2 2 nil name=Ann level=5 ", "2 2 nil level=5 name=Ann "));
    std::string sent = servers->Received(SampleServers::Game, 60001);
    for (const char* part : {R"("ids":[3,4])", R"("name":"Ann")", R"("first":{"num":9})"}) EXPECT_THAT(sent, HasSubstr(part));
    // A message made from an empty table must still be sent.
    EXPECT_NE(servers->Received(SampleServers::Game, 60002), "");
    EXPECT_EQ(patch.Evaluate("last"), "60000");
    EXPECT_THAT(patch.Evaluate("kept[1]"), HasSubstr("missing"));  // the document ends with the handler
    JsonDoc& stored = GameManager::PlayerData()->mChampionArenaResultJsonData;
    EXPECT_EQ(JsonExt::Print(stored), R"([{"num":1},{"num":2}])");
    patch.Run("GameManager.PlayerData().mChampionArenaResultJsonData = { { num = 3 } }");
    // A plain Lua table becomes a JSON array here, and nil further down empties the document.
    EXPECT_EQ(JsonExt::Print(stored), R"([{"num":3}])");
    EXPECT_EQ(patch.Evaluate("(function() local new = JsonExt.Parse('') new.num = 4 return JsonExt.Print(new) end)()"),
              R"({"num":4})");
    patch.Run("GameManager.PlayerData().mChampionArenaResultJsonData = nil");
    EXPECT_FALSE(stored);
}

struct PatchWindows : WindowTest {};

TEST_F(PatchWindows, PatchSetsItsWindowsTypeAndOpensDialogs) {
    PatchScript patch(R"(
        local P = class { "HotPatchProj.HP_Shop" }
        function P:OnAwake(window)
            window.UIType.UIFormType = 1
            window.m_needFixed = 2
            window.openEvent:Subscribe(function() opened = window.Id .. " " .. tostring(window:IsActive()) end)
        end
        function ask(text)
            UIManager.ShowUIForms(25, { 1, text, function() answer = "yes" end, function() answer = "no" end })
        end
        function show() UIManager.ShowUIForms(25, { 2, function() answer = "seen" end, 5419, { 1, 40021 }, { 500, 30 } }) end)");
    Ref<Node> node = Node::Make("Shop");
    // The node stays inactive until the class name and the id are set, because waking the window
    // creates the patch's object and calls its OnAwake.
    node->SetActive(false);
    Ref<UIILBaseForm> window = node->Add<UIILBaseForm>();
    window->m_HotPatchClassName = "HotPatchProj.HP_Shop";
    window->Id = 3000;
    node->SetActive(true);
    // The patch wrote the plain numbers 1 and 2 in OnAwake; here they are read back as enumeration
    // values.
    EXPECT_EQ(window->UIType.UIFormType, UIFormType::PopUp);
    EXPECT_EQ(window->m_needFixed, UIFixedType::Keep);
    window->InvokeOpen();
    // The subscriber runs while the window is being opened and doesn't count as active yet.
    EXPECT_EQ(patch.Evaluate("opened"), "3000 false");

    patch.Run("ask(5419)");
    // Form 25 is the message box. The first entry of its data picks the kind: 1 offers a choice
    // with two callbacks, 2 has a single button, m_OneOkBtn. A number given as text is looked up,
    // as TextOf does.
    WaitForWindow(UIFormConst::MsgBox);
    EXPECT_THAT(t.Texts(MsgBox::Instance->node()), Contains(Global::TextOf(5419)));
    t.Click(t.Find<Button>("MsgBox", "m_OkBtn"));
    EXPECT_EQ(patch.Evaluate("answer"), "yes");
    patch.Run("show()");
    WaitForWindow(UIFormConst::MsgBox);
    // The numbers from the last list must appear as labels in the dialog.
    EXPECT_THAT(t.Texts(MsgBox::Instance->node()), testing::IsSupersetOf({"500", "30"}));
    t.Click(t.Find<Button>("MsgBox", "m_OneOkBtn"));
    EXPECT_EQ(patch.Evaluate("answer"), "seen");
}

TEST_F(PatchWindows, ClientMethodsAcceptLuaValues) {
    PatchScript patch("function f() end");
    // Each call needs another conversion from Lua. The name with angle brackets is no Lua
    // identifier, so it is looked up in _G.
    for (const char* call : {
             "GameManager.Manager():ChangeLanguage(2)",  // enumerations are numbers
             "SysDialog.mInstance:Show2('Go on?', 'Yes', f, nil)",  // nil as an empty callback
             "UIManager.JumpUIForms({ { id = 25, data = { 1, 5419 } } })",
             "GameManager.Manager():StartRoutine(_G['TableWrapper<HeroData>'].Load('Table/Hero'))",
         })
        EXPECT_NO_THROW(patch.Run(call)) << call;
    EXPECT_THROW(patch.Run("TableWrapper.Load('Table/Hero')"), ScriptError);  // the row type is missing
}

TEST_F(PatchWindows, MisuseThrows) {
    PatchScript patch;
    // Owned by the test, since the Lua global only refers to it.
    auto stage = MakeOwned<UI3D>();
    patch.domain->Global("stage", Ref<UI3D>(stage));
    // Wrong use of client methods has to come back to the patch as a ScriptError that it can
    // catch, even for a row length of 0.
    for (const char* call : {
             "stage:unloadModel(nil)",
             "UIManager.GetInstance():EndJump()",  // without a jump
             "PaymentResults.MarkSent(1)",  // without a payment
             "UI_LevelNodeDropItemBase.RowCount({ 1, 2 }, 0)",
         })
        EXPECT_THROW(patch.Run(call), ScriptError) << call;
}

TEST_F(PatchWindows, PatchAddsALoadedTemplateToTheUI) {
    PatchScript patch;
    patch.Run(R"(LoadAsset("Assets/Prefabs/UI/Common/Button.prefab", function(template)
        made = Global.AddChildUI(UIManager.GetInstance():node(), template)
    end))");
    // The template arrives in a later frame. Until then made is nil, and "made and" keeps the
    // expression from indexing it.
    EXPECT_TRUE(t.Until([&] { return patch.Evaluate("made and made:Parent() == UIManager.GetInstance():node()") == "true"; }));
}

TEST_F(PatchWindows, PatchCopiesAndReordersWindowElements) {
    Ref<Node> window = Node::Make("Shop", UIManager::GetInstance()->node());
    Ref<Node> shelf = Node::Make("Shelf", window);
    auto buy = Node::Make("Buy", shelf)->Add<Button>();
    PatchScript patch;
    patch.domain->Global("buy", buy);
    patch.Run(R"(
        local shelf = buy:node():Parent()
        copy = buy:node():Copy(shelf:Parent())
        copy:Get(Button).onClick:Subscribe(function() sold = true end)
        copy:SetOrder(0)
        copy:SetLocalScale({ 2, 2, 1 })
        buy:StartRoutine(coroutine.create(function() buy:SetActive(false) end)))");
    // No frame has been stepped since, so StartRoutine must have run the Lua coroutine up to its
    // end at once.
    EXPECT_FALSE(buy->node().Active());
    // The shelf and the copy; the original button is still inside the shelf.
    ASSERT_EQ(window->Count(), 2);
    EXPECT_EQ(window->Child(0)->LocalScale().x, 2);
    window->Child(0)->Get<Button>()->Press();
    EXPECT_EQ(patch.Evaluate("sold"), "true");
    patch.Run("sold = nil copy:Get(Button).onClick = nil");  // removes the callback
    window->Child(0)->Get<Button>()->Press();
    EXPECT_EQ(patch.Evaluate("sold"), "nil");
    patch.Run("copy:Destroy()");
    EXPECT_EQ(window->Count(), 1);
}

TEST_F(PatchWindows, PatchReceivesDragEvents) {
    auto wheel = Node::Make("Wheel", UIManager::GetInstance()->node())->Add<UIEventTrigger>();
    PatchScript patch("function follow(finger) way = (way or 0) + finger.delta.x end");
    patch.domain->Global("wheel", wheel);
    patch.Run("wheel.onDrag = follow");
    PointerData finger;
    finger.delta = {3, 0};
    for (int i = 0; i < 2; ++i) wheel->OnPointer(Pointer::Drag, finger);
    // Two events of 3 add up in Lua. The delta is a floating-point number there, which is why the
    // text ends in ".0".
    EXPECT_EQ(patch.Evaluate("way"), "6.0");
}

TEST_F(PatchWindows, PatchIsToldWhichCellIsSelected) {
    PatchScript patch;
    Ref<Node> shelf = Node::Make("Shelf");
    shelf->SetActive(false);
    auto item = Node::Make("Item", shelf)->Add<UI_ItemCell>();
    auto hero = Node::Make("Hero", shelf)->Add<UI_HeroHeadGridItem>();
    item->m_itemTabId = 20201;
    hero->m_itemInfo = std::make_shared<S_Role>();
    hero->m_itemInfo->m_roleLevel = 7;
    patch.domain->Global("cell", item);
    patch.Run("cell.OnSelectedItem = function(id) pressed = id end");
    // The global now names the other cell, but the first function stays with the item it was
    // assigned to.
    patch.domain->Global("cell", hero);
    patch.Run("cell.OnSelectedItem = function(role) level = role.m_roleLevel end");
    item->SelectedItem();
    hero->SelectedItem();
    // The two cells share the callback's name but not its argument: the item passes its table id,
    // the hero the full role, whose level the patch reads.
    EXPECT_EQ(patch.Evaluate("pressed .. ' ' .. level"), "20201 7");
}

TEST_F(PatchWindows, APatchFillsAList) {
    auto list = Node::Make("Names", UIManager::GetInstance()->node())->Add<LoopList>();
    // The list gets its size before Init, so there is room to make the rows for all three names.
    list->node().Get<Layout>()->size = {300, 400};
    PatchScript patch("names = { 'Ann', 'Bert', 'Cleo' }");
    patch.domain->Global("list", list);
    patch.Run(R"(list:Init(#names, function(list, i)
        local row = list:NewRow("NameItem")
        shown = (shown or "") .. names[i + 1] .. " "
        return row
    end, 0))");
    EXPECT_EQ(patch.Evaluate("shown"), "Ann Bert Cleo ");
    EXPECT_EQ(list->Rows().size(), 3u);
}

TEST_F(BattleTest, ASkillStepOfAPatchFindsItsActors) {
    StartFight(CreateReport("ours = side(1001, 2001), enemies = enemy_group(1)"));
    ASSERT_TRUE(PlayToResult());
    PatchScript patch(R"(
        local Skill = class { "HotPatchProj.TestSkill" }
        function Skill:Construct(command) self.command = command end
        function Skill:DoOnFirst()
            local command, step = self.command, self.command:ParamData()
            actor = command.ScriptLoader:ActorNamed(step.Other):GetActor()
            same = actor == command.ScriptParser.Stage:SearchActor("0") and actor == BattleController.Active:GetActorByPosId(0)
            health = actor.HealthController.HP.Value
            actor.HealthController.HP:SetValue(health - 1)
            command.ScriptParser.Stage:RemoveActorByCreated("nobody")  -- the overload with a name
            said = step.Text .. " " .. tostring(same) .. " " .. #command.ScriptParser:ShowAllCommand()
            command._isFinished = true
        end
        function Skill:Do() end)");
    BattleController& battle = *BattleController::Active;
    // The step and the loader are locals of the test because the command is handed references to
    // them and runs during the wait below.
    JsonDoc step{{"Other", "0"}, {"Text", "hit"}};
    auto loader = MakeOwned<SkillScriptLoader>(*battle.ScriptParser);
    Commands commands;
    commands.push_back(MakeOwned<ILSkillCommand>("HotPatchProj.TestSkill", *step, Ref<CommandPlayer>(battle.ScriptParser),
                                                 Ref<SkillScripts>(loader)));
    battle.ScriptParser->AddNewCommandList(commands);
    // Set after the commands are queued; the battle clears it when they are done, which is what
    // the test waits for.
    battle.testScript = true;
    EXPECT_TRUE(t.Until([&] { return !battle.testScript; }, 3));
    EXPECT_THAT(patch.Evaluate("said"), testing::MatchesRegex("hit true [0-9]+"));
    EXPECT_EQ(patch.Evaluate("health - 1"), std::to_string(battle.GetActorByPosId(0)->HealthController->HP.Value));
}
