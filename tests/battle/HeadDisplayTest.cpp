/*
 * Changes a hero's health, energy and buffs and checks what then appears above it: bars, icons,
 * and the texts and numbers that pop up. The fixture puts one hero on a battlefield and keeps a
 * reference to its display. A test acts on the hero's controllers or the popup manager, lets time
 * pass with Step (in frames) or Run (in seconds of real time), and then reads sizes, sprite names,
 * popup texts or the list of drawn items. Changes need at least one frame to show, so a check made
 * right after a change would still see the old state.
 */
#include <gmock/gmock.h>

#include "battle/Actor.h"
#include "battle/Battlefield.h"
#include "battle/actor/BuffStateController.h"
#include "battle/actor/HealthController.h"
#include "battle/actor/HudController.h"
#include "battle/hud/SceneLabels.h"
#include "battle/hud/UI_ActorHud.h"
#include "battle/hud/UI_PopupNumberManager.h"
#include "platform/assets/Template.h"
#include "platform/render/Camera.h"
#include "platform/render/DrawList.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"
#include "support/Screenshots.h"
#include "support/Test.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {
struct HeadDisplayTest : PlayerTest {
    Ref<Battlefield> field = Battlefield::Make();
    Ref<Actor> ada = field->AddHero(1001, 0);  // has the display that the tests look at
    // Members are initialised in the order of their declaration, so field and ada have to stay
    // above this line. It also needs the display to exist as soon as AddHero returns.
    UI_ActorHud& hud = *ada->HudController->UIActorHud;

    // A bar is shortened by narrowing its mask, whose full width is the bar's width less 2. With a
    // width of 102, a mask of 40 gives 40 / 100 = 0.4.
    static float VisibleShare(const UI_ValueBar& bar) { return bar.Mask->layout().size.x / (bar.Width - 2); }
    std::vector<std::string> PopupTexts() { return t.Texts(UI_PopupNumberManager::Active->node()); }
    // While no sprite is set the name is empty, so a test can poll this during loading without
    // touching a null sprite.
    std::string CampImage() { return hud.Camp->sprite ? hud.Camp->sprite->name : ""; }
};
}  // namespace

TEST_F(HeadDisplayTest, HealthDrainsSlowlyAndEnergyFillsSlowly) {
    t.Step(2);
    ada->HealthController->HP.SetValue(40);
    ada->HealthController->MP.SetValue(100);
    t.Step();
    // Health has dropped from 100 to 40, but after one frame the bar must still show more than
    // 0.7; only later does it settle at 0.4.
    EXPECT_GT(VisibleShare(*hud.UIHpBar), 0.7F);
    EXPECT_LT(VisibleShare(*hud.UIMpBar), 0.5F);
    EXPECT_FALSE(hud.UIMpBar->IsFull());
    // The effect follows the energy itself and not the bar, which is still filling at this moment.
    EXPECT_TRUE(hud.MpEffect->Active());
    t.Run(2);
    EXPECT_NEAR(VisibleShare(*hud.UIHpBar), 0.4F, 0.01F);
    EXPECT_TRUE(hud.UIMpBar->IsFull());
    // In the opposite directions nothing is animated: one frame is enough for health to be full
    // and energy to be empty.
    ada->HealthController->HP.SetValue(100);
    ada->HealthController->MP.SetValue(0);
    t.Step();
    EXPECT_FLOAT_EQ(VisibleShare(*hud.UIHpBar), 1);
    EXPECT_FLOAT_EQ(VisibleShare(*hud.UIMpBar), 0);
    EXPECT_FALSE(hud.MpEffect->Active());
}

TEST_F(HeadDisplayTest, SilenceIconReplacesTheCampIconWhileItLasts) {
    // Icons may arrive some frames after the change, so this polls with a limit of 2 instead of
    // checking at once.
    auto is = [&](const char* picture) { return t.Until([&] { return CampImage() == picture; }, 2); };
    EXPECT_TRUE(is("camp_renlei"));
    ada->BuffStateController->SetBuffStates({{607, BuffInfo::normal}});
    EXPECT_TRUE(is("chenmo"));
    ada->BuffStateController->CleanAllBuff();
    EXPECT_TRUE(is("camp_renlei"));
    // The camp icon coming back is not enough; the first place of the buff bar has to be switched
    // off as well.
    EXPECT_EQ(hud.UIBuffBar->Image[0]->node().Active(), false);
}

TEST_F(HeadDisplayTest, BuffIconIsHiddenUntilItsImageIsLoaded) {
    const Ref<Image> icon = hud.UIBuffBar->Image[0];
    const Ref<Node> place = icon->node();
    // An image drawn without a texture would appear as a plain white rectangle, so this looks for
    // such an item that belongs to the icon's node.
    auto drawnWhite = [&] {
        for (const DrawItem& item : t.Frame())
            if (item.node == place && !item.texture) return true;
        return false;
    };
    ada->BuffStateController->SetBuffStates({{606, BuffInfo::normal}});
    // Checks before it steps, so the state right after the buff was set is covered too. The loop
    // also ends after 30 frames without a sprite, which the assertion below then reports.
    for (int frame = 0; frame < 30 && !icon->sprite; ++frame) {
        EXPECT_FALSE(drawnWhite());
        t.Step();
    }
    ASSERT_TRUE(icon->sprite);
    EXPECT_TRUE(icon->Running());
}

TEST_F(HeadDisplayTest, DisplayFollowsItsHero) {
    t.Step(2);
    Ref<Node> display = ada->HudController->Hud;
    Vec3 before = display->Pos();
    ada->node().SetPos(ada->node().Pos() + Vec3(2, 0, 0));
    t.Step(2);
    EXPECT_GT(display->Pos().x, before.x);
    // The reference turns false when its node is destroyed, which shows that the display goes away
    // together with its hero.
    ada->node().Destroy();
    EXPECT_FALSE(display);
}

TEST_F(HeadDisplayTest, TextsOfOneHitPopUpOneAfterTheOther) {
    t.Step(2);
    ada->BuffStateController->SetBuffStates({{604, BuffInfo::miss}, {606, BuffInfo::normal}, {607, BuffInfo::normal}});
    t.Step();
    // The third text is held back at first and joins within half a second. ElementsAre also checks
    // the order, which has to be that of the buff states.
    EXPECT_THAT(PopupTexts(), ElementsAre("Miss", "Stunned"));
    t.Run(0.5);
    EXPECT_THAT(PopupTexts(), ElementsAre("Miss", "Stunned", "Silenced"));
    t.Run(3);
    EXPECT_THAT(PopupTexts(), IsEmpty());
}

TEST_F(HeadDisplayTest, DamageAndHealingPopUpAsNumbers) {
    t.Step(2);
    UI_PopupNumberManager::Active->AddPopupNumber(ada, -25, PopupNumberType::CritDamage);
    t.Run(0.5);
    UI_PopupNumberManager::Active->AddPopupNumber(ada, 30, PopupNumberType::Cure);
    // A positive amount gets a plus sign. The first number is half a second old here and must
    // still be visible beside the second.
    EXPECT_THAT(PopupTexts(), UnorderedElementsAre("-25", "+30"));
    t.Run(3);
    EXPECT_THAT(PopupTexts(), IsEmpty());
}

TEST_F(HeadDisplayTest, PopupsIgnoreTheSpeedOfTheGame) {
    t.Step(2);
    // Run counts real time, so 0.8 seconds are 2.4 seconds of game time. A number that lived by
    // the game's clock would be gone by the first check, but it has to last until some point
    // between 0.8 and 1.1 real seconds.
    Clock::scale = 3;
    UI_PopupNumberManager::Active->AddPopupNumber(ada, -40, PopupNumberType::Damage);
    t.Run(0.8);
    EXPECT_THAT(PopupTexts(), ElementsAre("-40"));
    t.Run(0.3);
    EXPECT_THAT(PopupTexts(), IsEmpty());
    ada->BuffStateController->SetBuffStates({{606, BuffInfo::normal}, {607, BuffInfo::normal}});
    t.Run(0.3);
    // The delay between two texts is real time as well. The 0.3 seconds are 0.9 in the game, in
    // which the second text would already have appeared.
    EXPECT_THAT(PopupTexts(), ElementsAre("Stunned"));
    Clock::scale = 1;
}

TEST_F(HeadDisplayTest, TemplateLabelsShowHealthAndRisingNumbers) {
    Owned<Template> labels = Template::Read("labels", R"({ "UIPopupNumber": { "Value": "-20" }, "UIHPHud": {} })");
    Ref<UIHPHud> health = labels->Make()->Get<UIHPHud>();
    health->Actor = ada;
    // Subscribed before the value changes, so that the change to 80 reaches the label.
    ada->HealthController->HP.ChangedDelegate.Subscribe(health, &UIHPHud::UpdateHUD);
    ada->HealthController->HP.SetValue(80);
    // Each call advances one frame. It returns the centre of the drawn text, or zero if the text
    // is not drawn, which the last check uses to see that the number has gone.
    auto place = [&](const char* text) {
        t.Step();
        for (const DrawItem& item : t.Frame())
            if (item.text == text) return item.rect.Center();
        return Vec2(0);
    };
    const Vec2 body(Camera::Main()->ToScreen(ada->node().Pos()));
    const Vec2 number = place("-20");
    EXPECT_LT(glm::distance(place("80/100"), body), 1);
    t.Run(0.5);
    // Screen y grows upwards, so a rising number has to have a larger y than before.
    EXPECT_GT(place("-20").y, number.y + 5);
    t.Run(1);
    EXPECT_EQ(place("-20"), Vec2(0));
}

TEST_F(HeadDisplayTest, TextsOfTwelveHeroesAreReadable) {
    t.Screen(1280, 720);
    std::vector<Ref<Actor>> all{ada};
    // The hero ids repeat after eight, so place 8 uses the first one again. The last two arguments
    // run from 93 down to 23 and from 9 up to 99, which gives each display different figures.
    for (int i = 1; i < 12; ++i)
        all.push_back(field->AddHero(Battlefield::heroes.at(static_cast<std::size_t>(i % 8)), i, 100 - 7 * i, 9 * i));
    // Every second hero gets 601 and one more buff. As i / 2 is taken first, places 0, 2, 4 and 6
    // get 604 to 607, and places 8 and 10 get 604 and 605 again.
    for (int i = 0; i < 12; i += 2)
        all[static_cast<std::size_t>(i)]->BuffStateController->SetBuffStates(
            {{601, BuffInfo::normal}, {604 + i / 2 % 4, BuffInfo::normal}});
    t.Run(1);
    UI_PopupNumberManager::Active->AddPopupNumber(all[7], -128, PopupNumberType::Damage);
    UI_PopupNumberManager::Active->AddPopupNumber(all[10], -256, PopupNumberType::CritDamage);
    UI_PopupNumberManager::Active->AddPopupNumber(all[2], 64, PopupNumberType::Cure);
    t.Run(0.4);
    // Taken while the three numbers are still in view; the search for faults comes after they have
    // gone and so covers the lasting texts alone.
    SaveScreenshot("battle");
    t.Run(3);  // until the numbers have disappeared
    EXPECT_THAT(FindTextFaults(), IsEmpty());
}
