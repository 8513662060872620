#pragma once
#include "platform/scene/Component.h"

struct Button;
struct InputField;
struct Toggle;

// Tests skills without a server: generates the report of a fight in which two heroes use all their skills, and stores it in the
// BattleController. Another component of the scene, such as TestBattle, has to play it.
class TestSkill : public Component {
    FIELDS(TestSkill, Component, m_attackid, m_attackpos, m_defendid, m_defendpos, m_relive, m_buff, m_go, m_auto)
public:
    // The last input. These are static because the scene is loaded again after each fight.
    static inline int aid = 500112;  // the attacker's id in HeroData
    static inline int apos = 0;  // the attacker's position, from 0 to 5
    static inline int did = 500112;  // the defender's id in HeroData
    static inline int dpos = 1;  // the defender's position, from 0 to 5
    static inline bool relive = false;  // the defender dies and is revived
    static inline bool buff = false;
    static inline int i = 0;  // index of the next hero in `ids`
    static inline std::vector<int> ids;  // all heroes, filled by AutoFight

    void Fight();
    void AutoFight();  // lets the next hero fight against itself

    void Awake() override;
    void Start() override;

private:
    Routine LoadTables();
    bool ReadFields();

    Ref<InputField> m_attackid, m_attackpos, m_defendid, m_defendpos;
    Ref<Toggle> m_relive, m_buff;
    Ref<Button> m_go, m_auto;
    std::array<int, 3> buf{1381, 1349, 1347};  // ids in BuffData
};
