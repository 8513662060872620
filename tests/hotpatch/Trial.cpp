/*
 * Gives the trial classes tiny bodies that leave traces which are easy to recognise, such as a
 * fixed number, a text in m_log or a changed m_count. Methods begin with their hotfix slot, apart
 * from TryGet, which first clears an output. The constructors reach theirs last, once members are
 * set. Some methods call others, so a single call can pass several slots.
 */
#include "hotpatch/Trial.h"

void TrialForm::OnOpen(int id, const std::string& name) {
    HOTFIX(OnOpen, id, name);
    m_name = name + std::to_string(id);
}

TrialBag::TrialBag() {
    m_log = "made";
    HOTFIX_CTOR();
}

TrialBag::TrialBag(int count) : m_count(count) {
    // A negative count is stored, but it leaves before the slot; m_log stays empty here.
    if (count < 0) return;
    HOTFIX_CTOR(count);
}

void TrialBag::OnOpen(int id, const std::string& name) {
    HOTFIX(OnOpen, id, name);
    // The qualified call runs the base version without virtual dispatch and passes that method's
    // slot too. With id 5 and name "a", m_name becomes "a5".
    TrialForm::OnOpen(id, name);
    m_log += "open;";
}

int TrialBag::Kind() const {
    HOTFIX(Kind);
    return 2;
}

// ---- Overloads
int TrialBag::Sum(int a) const {
    HOTFIX(Sum, a);
    return a;
}

int TrialBag::Sum(int a, long b) const {
    HOTFIX(Sum, a, b);
    return a + static_cast<int>(b);
}

int TrialBag::Sum(float a) const {
    HOTFIX(Sum, a);
    return static_cast<int>(a * 100);
}

// Chosen for a bag that is not const. It returns m_count itself: from 3, Sum(4) gives 7, and
// writing to the result changes the bag.
int& TrialBag::Sum(int a) {
    HOTFIX(Sum, a);
    m_count += a;
    return m_count;
}

int TrialBag::Sum() {
    HOTFIX_STATIC(TrialBag, Sum);
    return -1;
}

// ---- Parameters
void TrialBag::Take(TrialDoc doc) {
    HOTFIX(Take, doc);
    // The body pointer must not be null.
    m_count = *doc.body;
}

std::string TrialBag::Mix(TrialCareer career, std::function<int(int)> f, const std::vector<int>& list, IncompleteType* node,
                          const IncompleteType& ref, bool last) {
    HOTFIX(Mix, career, f, list, node, ref, last);
    const std::string numbers = std::to_string(static_cast<int>(career)) + std::to_string(f(1)) + std::to_string(list.size());
    // With Mage, a doubling f, three list entries, node pointing to ref and last true, the result
    // is "723same!". IncompleteType needs no definition, as only addresses are compared.
    return numbers + (node == &ref ? "same" : "") + (last ? "!" : "?");
}

void TrialBag::Fill(TrialRecord& record, std::vector<int>& list) {
    HOTFIX(Fill, record, list);
    record.id = 5;
    list.push_back(5);
}

bool TrialBag::TryGet(int id, int& count, std::string& text, Ref<TrialForm>& form) {
    count = 0;  // output parameters are cleared before the slot
    HOTFIX(TryGet, id, count, text, form);
    count = id;
    // Unlike count, text was not cleared, so "x" becomes "xown".
    text += "own";
    form = this;
    return true;
}

int TrialBag::Many(int a, int b, int c, int d, int e, int f, int g, int h, int i, int j, int k, int l, int m, int n, int o,
                   int p) {
    HOTFIX(Many, a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p);
    return a + b + c + d + e + f + g + h + i + j + k + l + m + n + o + p;
}

void TrialBag::Unused(int never, Ref<TrialForm> form, TrialDoc&& doc) { HOTFIX(Unused, never, form, doc); }

// ---- Results
std::string& TrialBag::Log() {
    HOTFIX(Log);
    return m_log;
}

const TrialRecord& TrialBag::First() const {
    HOTFIX(First);
    return m_first;
}

TrialDoc TrialBag::Give(int n) {
    HOTFIX(Give, n);
    return {std::make_unique<int>(n)};
}

std::vector<TrialDoc> TrialBag::GiveAll() {
    HOTFIX(GiveAll);
    std::vector<TrialDoc> all;
    // Passes the slot of Give as well. The temporary is moved in, because a TrialDoc cannot be
    // copied.
    all.push_back(Give(1));
    return all;
}

std::optional<std::string> TrialBag::Text(bool some) {
    HOTFIX(Text, some);
    if (some) return "";
    return std::nullopt;
}

Ref<TrialForm> TrialBag::Me() {
    HOTFIX(Me);
    return this;
}

IncompleteType* TrialBag::Find() {
    HOTFIX(Find);
    return nullptr;
}

// ---- Other forms
TrialBag* TrialBag::Create(int count, std::string name) {
    HOTFIX_STATIC(TrialBag, Create, count, name);
    auto* bag = new TrialBag(count);
    // The constructor's slot has already been passed by now for counts from 0 up, and at that
    // point m_name was still "base".
    bag->m_name = name;
    return bag;
}

Routine TrialBag::Open(int tab, std::string name) {
    HOTFIX_ROUTINE(Open, tab, name);
    m_log = "r" + name;
    // Splits the two writes: m_log changes before the wait, m_count only after it.
    co_await NextFrame();
    m_count = tab;
}

int TrialBag::Secret(int a) {
    HOTFIX(Secret, a);
    return a * 2;
}
