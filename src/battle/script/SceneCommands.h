/*
 * Declares the commands that concern the whole battle instead of one actor. The first three affect
 * background, camera and sound, and the last three carry a value from the report to the parser.
 * That value is applied when the command is played, not when the entry is loaded.
 */
#pragma once
#include "battle/script/ScriptParser.h"

// Darkens or brightens the background.
class BackgroundMask : public ICommand {
    FIELDS(BackgroundMask, ICommand)
public:
    BackgroundMask(float targetAlpha, float duration) : _targetAlpha(targetAlpha), _duration(duration) {}
    void DoOnFirst() override;

private:
    float _targetAlpha, _duration;
};

class ShakeCamera : public ICommand {
    FIELDS(ShakeCamera, ICommand)
public:
    ShakeCamera(float time, float power) : _time(time), _power(power) {}
    void DoOnFirst() override;

private:
    float _time, _power;
};

class PlaySoundEffect : public ICommand {
    FIELDS(PlaySoundEffect, ICommand)
public:
    explicit PlaySoundEffect(std::string name) : _name(std::move(name)) {}
    void DoOnFirst() override;

private:
    std::string _name;
};

// Stores the acting side in WhoAttackRound, where it stays until the next command of this kind.
class SetWhoRound : public ICommand {
    FIELDS(SetWhoRound, ICommand)
public:
    SetWhoRound(ScriptParser& parser, EWhoRound who) : _parser(parser), _who(who) {}
    void DoOnFirst() override;

private:
    Ref<ScriptParser> _parser;
    EWhoRound _who;
};

// Showing the same round again has no effect, since the parser compares it with the previous
// number.
class ShowRound : public ICommand {
    FIELDS(ShowRound, ICommand)
public:
    ShowRound(ScriptParser& parser, int round) : _parser(parser), _round(round) {}
    void DoOnFirst() override;

private:
    Ref<ScriptParser> _parser;
    int _round;
};

class ShowPetMp : public ICommand {
    FIELDS(ShowPetMp, ICommand)
public:
    ShowPetMp(ScriptParser& parser, int mp) : _parser(parser), _mp(mp) {}
    void DoOnFirst() override;

private:
    Ref<ScriptParser> _parser;
    int _mp;
};
