// Test data for check_slots, never compiled. The methods marked as "reported" lack a slot, all others are correct.
class UI_Forgotten : public UIBaseForm {
    FIELDS(UI_Forgotten, UIBaseForm, m_title)
public:
    UI_Forgotten();
    explicit UI_Forgotten(int tab);
    int Inline() const { return 1; }  // reported
};

struct S_Record {
    FIELDS(S_Record, void, id)
    int Twice() const;
    int id = 0;
};

struct AnswerHandler : MessageHandler {
    void Execute(JsonData& msg) override;
};

UI_Forgotten::UI_Forgotten() : m_list{1, 2}, m_name{} {}
UI_Forgotten::UI_Forgotten(int tab) : m_tab{tab} { Refresh(); }  // reported
UI_Forgotten::~UI_Forgotten() { Refresh(); }

void UI_Forgotten::Good(int tab) {
    HOTFIX(Good, tab);
    m_list.Sort([](int a, int b) { return a < b; });
}

bool UI_Forgotten::Out(int& count, std::string& name) {
    count = 0;
    name.clear();
    HOTFIX(Out, count, name);
    return true;
}

Routine UI_Forgotten::Step() {
    // a comment in between { does no harm
    HOTFIX_ROUTINE(Step);
    co_await NextFrame();
}

void UI_Forgotten::Late(int tab) {  // reported
    if (tab) return;
    HOTFIX(Late, tab);
}

std::map<int, std::string> UI_Forgotten::Texts() const { return {{1'000, "}"}}; }  // reported
int UI_Forgotten::Size() const noexcept { return 1; }
int S_Record::Twice() const { return id * 2; }
static int Free(int x) { return x; }

namespace {
void AnswerHandler::Execute(JsonData& msg) { msg.Clear(); }  // reported
}  // namespace

template <class T>
T* UI_Forgotten::Child(int i) {  // reported
    return nullptr;
}
