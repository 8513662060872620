#pragma once
#include "platform/scene/Component.h"

struct Button;
struct InputField;
struct Toggle;

// For developers of skills: makes up the report of a fight in which two heroes show all that they can do, without a server.
// Whoever has it in a scene plays what it has stored in the BattleController.
class TestSkill : public Component {
    FIELDS(TestSkill, Component, m_attackid, m_attackpos, m_defendid, m_defendpos, m_relive, m_buff, m_go, m_auto)
public:
    // What was typed last, also in a scene that is loaded again.
    static inline int aid = 500112, apos = 0;  // HeroData, and its place from 0 to 5
    static inline int did = 500112, dpos = 1;
    static inline bool relive = false;  // the defender falls and comes back
    static inline bool buff = false;
    static inline int i = 0;  // the next one of `ids`
    static inline std::vector<int> ids;  // every hero, once they are shown one after the other

    void Fight();
    void AutoFight();  // the next hero against itself

    void Awake() override;
    void Start() override;

private:
    Routine LoadTables();
    bool ReadFields();

    Ref<InputField> m_attackid, m_attackpos, m_defendid, m_defendpos;
    Ref<Toggle> m_relive, m_buff;
    Ref<Button> m_go, m_auto;
    std::array<int, 3> buf{1381, 1349, 1347};  // BuffData
};
