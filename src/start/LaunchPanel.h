#pragma once
#include "platform/scene/Component.h"

struct Button;
struct Text;

// The window that is shown when no other is available: before the first bundle is open, and if none can be opened. Its template
// is built into the program.
class LaunchPanel : public Component {
    FIELDS(LaunchPanel, Component, m_Title, m_Problem, m_RetryBtn)
public:
    Routine ShowErrorAndWait(std::string problem);  // until the player wants to try again
    void Awake() override;

private:
    Ref<Text> m_Title, m_Problem;  // m_Problem contains "{0}" as a placeholder for the problem
    Ref<Button> m_RetryBtn;
};
