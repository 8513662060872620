/*
 * Declares a base class and a class derived from it whose methods cover virtual calls, overloads,
 * references, move-only values, templates, statics and routines. The data is kept in public
 * members, so a caller can compare it before and after a call. Methods defined here carry their
 * slots in the header, while the others have theirs in the source file.
 */
#pragma once
#include <functional>
#include <optional>

#include "hotpatch/Hotfix.h"
#include "platform/base/Routine.h"

// Test classes with every form of method that the client's classes can have. Some methods only have to compile with a slot.

struct IncompleteType;
enum class TrialCareer { None, Mage = 7 };

struct TrialDoc {  // can only be moved
    std::unique_ptr<int> body;
};

struct TrialRecord {
    int id = 0;
    std::string name;
};

class TrialForm : public Object {
    FIELDS(TrialForm, void, m_name)
public:
    virtual void OnOpen(int id, const std::string& name);
    // Returns 1 where TrialBag returns 2, so the result tells which override ran.
    virtual int Kind() const {
        HOTFIX(Kind);
        return 1;
    }

    std::string m_name = "base";
};

class TrialBag : public TrialForm {
    // Names only the fields that this class adds; m_name belongs to the base's list, and m_first
    // is in neither.
    FIELDS(TrialBag, TrialForm, m_log, m_count)
public:
    TrialBag();
    explicit TrialBag(int count);
    void OnOpen(int id, const std::string& name) override;
    int Kind() const override;

    // ---- Overloads
    int Sum(int a) const;
    int Sum(int a, long b) const;
    int Sum(float a) const;
    int& Sum(int a);  // differs from the first one by const only
    static int Sum();

    // ---- Parameters
    void Take(TrialDoc doc);
    std::string Mix(TrialCareer career, std::function<int(int)> f, const std::vector<int>& list, IncompleteType* node,
                    const IncompleteType& ref, bool last = true);
    void Fill(TrialRecord& record, std::vector<int>& list);
    bool TryGet(int id, int& count, std::string& text, Ref<TrialForm>& form);
    int Many(int a, int b, int c, int d, int e, int f, int g, int h, int i, int j, int k, int l, int m, int n, int o, int p);
    void Unused(int never, Ref<TrialForm> form, TrialDoc&& doc);

    // ---- Results
    std::string& Log();
    const TrialRecord& First() const;
    TrialDoc Give(int n);
    std::vector<TrialDoc> GiveAll();
    std::optional<std::string> Text(bool some);
    Ref<TrialForm> Me();
    IncompleteType* Find();

    // ---- Other forms
    static TrialBag* Create(int count, std::string name);
    Routine Open(int tab, std::string name);
    template <class T>
    T* Child(int i) {
        HOTFIX(Child<T>, i);
        // For 0 the bag's own address is reinterpreted as T without any conversion or check; other
        // values give null.
        return i ? nullptr : reinterpret_cast<T*>(this);
    }
    template <class T>
    T Twice(T x) {
        HOTFIX(Twice<T>, x);
        // T needs an operator+ whose result converts to T: 4 gives 8, and a std::string "ab" gives
        // "abab".
        return x + x;
    }
    int NeverCalled(short s) {
        HOTFIX(NeverCalled, s);
        return s;
    }
    // An exception that leaves this body, slot included, ends the program because of noexcept.
    int Quiet() const noexcept {
        HOTFIX(Quiet);
        return 3;
    }
    // Has no slot of its own, but lets callers outside the class reach the private Secret: 4 gives
    // 8.
    int CallSecret(int a) { return Secret(a); }

    std::string m_log;
    int m_count = 0;

private:
    int Secret(int a);
    TrialRecord m_first;
};
