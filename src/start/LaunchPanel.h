#pragma once
#include "platform/scene/Component.h"

struct Button;
struct Text;

// What is shown while nothing else can be: before the first bundle is open, and when none can be opened. Its template is built
// into the program.
class LaunchPanel : public Component {
    FIELDS(LaunchPanel, Component, m_Title, m_Problem, m_RetryBtn)
public:
    Routine Ask(std::string problem);  // until the player wants to try again
    void Awake() override;

private:
    Ref<Text> m_Title, m_Problem;  // the second says "{0}" where the problem belongs
    Ref<Button> m_RetryBtn;
};
