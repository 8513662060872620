/*
 * Turns the scene's cards, gives its platforms their textures and plays test animations on key
 * presses. UI_CallheroBackgroundInitSettring collects the cards in Awake, and each time it is
 * enabled a coroutine starts them through CardSculptureAnimationStart. That sets a flag in the
 * card's animator, which stays on until CardSculptureAnimationEnd clears it.
 */
#include "features/hero/summon/SummonScene.h"

#include "platform/input/Input.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Tween.h"
#include "platform/render/Material.h"
#include "platform/render/Renderer.h"

// SummonItem has no methods defined here, so its registration is instantiated explicitly.
template struct Registered<SummonItem>;

// ---- Cards
void UI_CardSculptureAnimation::Awake() {
    HOTFIX(Awake);
    mAnimator = node().GetOrAdd<Animator>();
}

void UI_CardSculptureAnimation::CardSculptureAnimationStart() {
    HOTFIX(CardSculptureAnimationStart);
    mAnimator->SetFlag("TriggerCardAnimation", true);
}

void UI_CardSculptureAnimation::CardSculptureAnimationEnd() {
    HOTFIX(CardSculptureAnimationEnd);
    mAnimator->SetFlag("TriggerCardAnimation", false);
}

void UI_CallheroBackgroundInitSettring::Awake() {
    HOTFIX(Awake);
    // Keeps the cards from being listed twice if Awake runs again.
    mAnimators.clear();
    // A path without a node is skipped, so there may be fewer than three cards.
    for (const char* path : {"CardRoot0/CardSculpture0", "CardRoot1/CardSculpture1", "CardRoot2/CardSculpture2"})
        if (auto card = node().Child(path)) mAnimators.push_back(card->GetOrAdd<UI_CardSculptureAnimation>());
}

void UI_CallheroBackgroundInitSettring::OnEnable() {
    HOTFIX(OnEnable);
    StartRoutine(TurnCards());
}

Routine UI_CallheroBackgroundInitSettring::TurnCards() {
    HOTFIX_ROUTINE(TurnCards);
    co_await Seconds(0.3);
    for (std::size_t i = 0; i < mAnimators.size(); ++i) {
        // The delays add up: the cards start after 0.4, 0.5 and 0.6 seconds.
        co_await Seconds(0.1);
        mAnimators[i]->CardSculptureAnimationStart();
    }
}

// ---- Platforms
void SummonPlatform::Start() {
    HOTFIX(Start);
    for (std::size_t i = 0; i < std::min(m_render.size(), m_tex.size()); ++i) {
        // Renderers may share a material, so each gets a copy before its texture changes.
        // Renderers without a matching texture keep their material.
        auto own = m_render[i]->materials.at(0)->Copy();
        own->mainTexture = m_tex[i];
        m_render[i]->materials.at(0) = own;
    }
}

// ---- Testing animations
void UI_CallheroMoveItem::Update() {
    HOTFIX(Update);
    const Vec3 wide{0.3F, -0.3F, 0};
    if (Input::Down(Keys::N)) StartRoutine(PlayCard());
    if (Input::Down(Keys::T)) Swing();
    if (Input::Down(Keys::Y)) Squeeze();
    if (Input::Down(Keys::U)) Tween::ShakeScale(node(), 1, 0.3F, 4, 0).Loops(-1, Loop::BackAndForth);
    if (Input::Down(Keys::I)) Tween::PunchScale(node(), wide, 1, 4, 0.1F).Loops(-1, Loop::BackAndForth);
}

Routine UI_CallheroMoveItem::PlayCard() {
    HOTFIX_ROUTINE(PlayCard);
    co_await NextFrame();
    node().GetOrAdd<Animator>()->Play("CardSculpture");
}

void UI_CallheroMoveItem::Swing() {
    HOTFIX(Swing);
    // The tween starts from the current angle, so this makes it swing evenly between -30 and 30
    // degrees.
    node().SetAngles({0, 0, -30});
    Tween::RotateZ(node(), 30, 1).Ease(Ease::InOutQuad).Loops(-1, Loop::BackAndForth);
}

void UI_CallheroMoveItem::Squeeze() {
    HOTFIX(Squeeze);
    // Starts wide and low and turns into the reverse, narrow and high.
    node().SetLocalScale({1.1F, 0.9F, 1});
    Tween::Scale(node(), Vec3(0.9F, 1.1F, 1), 0.5).Ease(Ease::InOutQuad).Loops(-1, Loop::BackAndForth);
}
