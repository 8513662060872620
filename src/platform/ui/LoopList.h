#pragma once
#include "platform/scene/Node.h"
#include "platform/ui/ScrollView.h"

struct LoopList;

// On each row's node.
struct ListRow : Component {
    FIELDS(ListRow, Component)
    OPTIONAL_FIELDS(ListRow, index, ready, list)
public:
    int index = -1;
    bool ready = false;  // the caller's, false at first
    Ref<LoopList> list;

private:
    friend struct LoopList;
    std::string m_template;
    std::vector<RefBase> m_known;  // its objects whose set-up has run
};

// A list, vertical or horizontal, that makes only the rows in sight and uses them again.
struct LoopList : ScrollView {
    FIELDS(LoopList, ScrollView)
    METHODS(LoopList, Init, MoveTo, Refresh, Count, Row)
public:
    // Gives the row of an index, from NewRow: any component of it. None: a gap, and the list goes on.
    using FillRow = Slot<Ref<Component>(LoopList&, int)>;
    using MakeRow = std::function<Ref<Node>(const Ref<Node>& parent)>;

    // All of these bind the rows in sight before they return. Before Init the others do nothing.
    void Init(int count, FillRow fill, int first = 0);  // a second one is SetCount(count)
    // A grid: rows with `perRow` cells below them, those past the end hidden. SetCount and MoveTo then count cells.
    // Called again with another row or number of cells, as for another tab, it changes over to them and begins at its start.
    template <class Cell>
    void InitCells(int count, int perRow, const std::string& rowName, std::type_identity_t<Slot<Cell&, int>> fill) {
        InitGrid(count, perRow, rowName, [this, perRow, rowName, fill = std::move(fill)](int line) {
            Ref<ListRow> row = TakeRow(rowName, FindClass(typeid(Cell)), perRow);
            std::vector<Ref<Cell>> cells = row->node().Below<Cell>(true);
            for (std::size_t i = 0; i < cells.size(); ++i)
                FillCell(cells[i]->node(), line, static_cast<int>(i), [&](int index) { fill.Call(*cells[i], index); });
            return Ref<Component>(row);
        });
    }
    void SetCount(int count);  // keeps the position
    void SetCount(int count, int first);
    void MoveTo(int index);
    void Refresh();

    // A used row of that name or a new one; `setUp` runs once for each row object.
    template <class T>
    Ref<T> NewRow(const std::string& name, std::type_identity_t<Slot<T&>> setUp = {}) {
        Ref<ListRow> row = TakeRow(name, FindClass(typeid(T)), 0);
        Ref<T> object = row->node().GetOrAdd<T>();
        if (FirstUse(*row, *object)) setUp.Call(*object);
        return object;
    }
    Ref<ListRow> Row(int index) const;  // in sight only, like Rows
    std::vector<Ref<ListRow>> Rows() const;
    int Count() const { return m_count; }

    void AddRowTemplate(const std::string& name, MakeRow make);  // known to this list alone

    void Awake() override;
    void LateUpdate() override;
    void OnCopied(const Component& original, FunctionRef<RefBase(const RefBase&)> handle) override;

protected:
    Ref<Layout> MakeContent() override;
    void Moved() override { Show(false); }

private:
    // A line is a row's place: the index itself, or that of a grid's row.
    void InitGrid(int count, int perRow, const std::string& rowName, std::function<Ref<Component>(int line)> fill);
    int LineCount() const { return (m_count + m_perRow - 1) / m_perRow; }
    void FillCell(Node& cell, int line, int column, FunctionRef<void(int index)> fill);
    Ref<ListRow> TakeRow(const std::string& name, const ClassInfo* type, int cells);
    Ref<ListRow> AddRow(const std::string& name, const ClassInfo* type, int cells);
    bool FirstUse(ListRow& row, Component& object);

    void Prepare();
    void BindAll();
    void Show(bool anew);
    void ShowOnce(bool anew);
    Ref<ListRow> Bind(int line, Ref<ListRow> present);
    void PutRows();

    // Lengths that nobody has seen yet are taken to be the usual one.
    void Resize(int count);
    void SetContentLength(Vec2 shift);
    float StartOf(int line);
    int LineAt(float place);
    float Measure(int line, const Ref<ListRow>& row);  // how much longer it is than it was thought to be
    int Axis() const { return horizontal ? 0 : 1; }

    int m_count = 0, m_perRow = 1;
    std::string m_gridRow;  // of a grid
    std::function<Ref<Component>(int line)> m_fill;
    std::map<std::string, MakeRow> m_templates;
    std::map<int, Ref<ListRow>> m_shown;  // by line; an empty one is a gap
    std::vector<Ref<ListRow>> m_spare, m_taken;
    Ref<ListRow> m_present;  // the row that the line being bound had
    int m_line = -1;  // being bound
    bool m_busy = false, m_bindSoon = false;

    std::vector<float> m_lengths, m_starts;
    int m_startsKnown = 0;
    float m_usual = 0;
};
