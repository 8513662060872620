#pragma once
#include "platform/scene/Component.h"

struct Animator;
struct Renderer;
struct Texture;

// Decoration of the summon scene.

// A card that turns when CardSculptureAnimationStart is called. The animation clip calls CardSculptureAnimationEnd.
class UI_CardSculptureAnimation : public Component {
    FIELDS(UI_CardSculptureAnimation, Component)
public:
    void CardSculptureAnimationStart();
    void CardSculptureAnimationEnd();

    void Awake() override;

private:
    Ref<Animator> mAnimator;  // on the same node
};

// Turns the cards below its node ("CardRoot0/CardSculpture0" and so on) one after the other whenever it is enabled.
class UI_CallheroBackgroundInitSettring : public Component {
    FIELDS(UI_CallheroBackgroundInitSettring, Component)
public:
    void Awake() override;
    void OnEnable() override;

private:
    Routine TurnCards();

    std::vector<Ref<UI_CardSculptureAnimation>> mAnimators;
};

// Gives each renderer its own texture.
class SummonPlatform : public Component {
    FIELDS(SummonPlatform, Component)
    OPTIONAL_FIELDS(SummonPlatform, m_render, m_tex)
public:
    void Start() override;

private:
    std::vector<Ref<Renderer>> m_render;
    std::vector<Ref<Texture>> m_tex;
};

// Tags the object that a template shows on a platform.
class SummonItem : public Component {
    FIELDS(SummonItem, Component, mContentRootObj)
private:
    Ref<Node> mContentRootObj;
};

// For testing a card's animations: N turns the card; T, Y, U and I swing, squeeze, shake and punch it.
class UI_CallheroMoveItem : public Component {
    FIELDS(UI_CallheroMoveItem, Component)
public:
    void CardSculptureAnimationEnd() {}  // called by the animation clip

    void Update() override;

private:
    Routine PlayCard();
    void Swing();
    void Squeeze();
};
