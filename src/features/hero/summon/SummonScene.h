#pragma once
#include "platform/scene/Component.h"

struct Animator;
struct Renderer;
struct Texture;

// What dresses the scene of the summons.

// A carved card that turns when it is told to. Its clip tells when it is over.
class UI_CardSculptureAnimation : public Component {
    FIELDS(UI_CardSculptureAnimation, Component)
public:
    void CardSculptureAnimationStart();
    void CardSculptureAnimationEnd();

    void Awake() override;

private:
    Ref<Animator> mAnimator;  // its own
};

// Lets the cards below it, "CardRoot0/CardSculpture0" and so on, turn one after the other whenever they come into sight.
class UI_CallheroBackgroundInitSettring : public Component {
    FIELDS(UI_CallheroBackgroundInitSettring, Component)
public:
    void Awake() override;
    void OnEnable() override;

private:
    Routine TurnCards();

    std::vector<Ref<UI_CardSculptureAnimation>> mAnimators;
};

// Gives each of its parts a picture of its own.
class SummonPlatform : public Component {
    FIELDS(SummonPlatform, Component)
    OPTIONAL_FIELDS(SummonPlatform, m_render, m_tex)
public:
    void Start() override;

private:
    std::vector<Ref<Renderer>> m_render;
    std::vector<Ref<Texture>> m_tex;
};

// Marks what a template shows on a platform.
class SummonItem : public Component {
    FIELDS(SummonItem, Component, mContentRootObj)
private:
    Ref<Node> mContentRootObj;
};

// For trying out how a card moves: N turns it; T, Y, U and I swing, squeeze, shake and punch it.
class UI_CallheroMoveItem : public Component {
    FIELDS(UI_CallheroMoveItem, Component)
public:
    void CardSculptureAnimationEnd() {}  // its clip calls it

    void Update() override;

private:
    Routine PlayCard();
    void Swing();
    void Squeeze();
};
