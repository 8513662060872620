#pragma once
#include "platform/scene/Node.h"
#include "platform/ui/ScrollView.h"

struct LoopList;

// The component that a LoopList adds to the node of each row.
struct ListRow : Component {
    FIELDS(ListRow, Component)
    OPTIONAL_FIELDS(ListRow, index, ready, list)
public:
    int index = -1;  // of the item; in a grid, of the row
    bool ready = false;  // for the caller's own use
    Ref<LoopList> list;

private:
    friend struct LoopList;
    std::string m_template;
    std::vector<RefBase> m_initialized;  // the row's objects whose `setUp` has run
};

// A vertical or horizontal list that creates only the visible rows and reuses them.
struct LoopList : ScrollView {
    FIELDS(LoopList, ScrollView)
    METHODS(LoopList, Init, MoveTo, Refresh, Count, Row)
public:
    // Fills the row of an index: calls NewRow and returns any component of that row. An empty result leaves a gap.
    using FillRow = Slot<Ref<Component>(LoopList&, int)>;
    using MakeRow = std::function<Ref<Node>(const Ref<Node>& parent)>;

    // The functions from here to Refresh fill the visible rows before they return or, if they are called while a row is being
    // filled, in the next LateUpdate. Until Init or InitCells has been called, the others do nothing.
    void Init(int count, FillRow fill, int first = 0);  // a second call only does SetCount(count)
    // Makes the list a grid with `perRow` cells in each row; cells past the end are hidden. SetCount and MoveTo then count cells.
    // A later call only does SetCount(count), unless it names another row or another `perRow`, for example for another tab: then
    // the list is rebuilt and shown from its start.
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
    void SetCount(int count);  // keeps the scroll position
    void SetCount(int count, int first);
    void MoveTo(int index);
    void Refresh();

    // Returns a reused or a new row of that name. `setUp` runs only once for each row object.
    template <class T>
    Ref<T> NewRow(const std::string& name, std::type_identity_t<Slot<T&>> setUp = {}) {
        Ref<ListRow> row = TakeRow(name, FindClass(typeid(T)), 0);
        Ref<T> object = row->node().GetOrAdd<T>();
        if (FirstUse(*row, *object)) setUp.Call(*object);
        return object;
    }
    Ref<ListRow> Row(int line) const;  // visible rows only, like Rows; in a grid, `line` counts rows and not cells
    std::vector<Ref<ListRow>> Rows() const;
    int Count() const { return m_count; }

    void AddRowTemplate(const std::string& name, MakeRow make);  // used by this list only

    void Awake() override;
    void LateUpdate() override;
    void OnCopied(const Component& original, FunctionRef<RefBase(const RefBase&)> handle) override;

protected:
    Ref<Layout> MakeContent() override;
    void OnScrolled() override { UpdateRows(false); }

private:
    // A line is the number of a row: in a plain list the item's index, in a grid the index divided by `perRow`.
    void InitGrid(int count, int perRow, const std::string& rowName, std::function<Ref<Component>(int line)> fill);
    int LineCount() const { return (m_count + m_perRow - 1) / m_perRow; }
    void FillCell(Node& cell, int line, int column, FunctionRef<void(int index)> fill);
    Ref<ListRow> TakeRow(const std::string& name, const ClassInfo* type, int cells);
    Ref<ListRow> AddRow(const std::string& name, const ClassInfo* type, int cells);
    bool FirstUse(ListRow& row, Component& object);

    void Prepare();
    void BindAll();
    void UpdateRows(bool rebind);
    void UpdateRowsOnce(bool rebind);
    Ref<ListRow> Bind(int line, Ref<ListRow> previous);
    void PlaceRows();

    // Rows that have not been created yet are assumed to be as long as the first one was.
    void Resize(int count);
    void SetContentLength(Vec2 offset);
    float StartOf(int line);
    int LineAt(float position);
    float Measure(int line, const Ref<ListRow>& row);  // stores the row's length, and returns the difference from the assumed one
    int Axis() const { return horizontal ? 0 : 1; }

    int m_count = 0, m_perRow = 1;
    std::string m_gridRow;  // the name of a grid's rows
    std::function<Ref<Component>(int line)> m_fill;
    std::map<std::string, MakeRow> m_templates;
    std::map<int, Ref<ListRow>> m_shown;  // the visible rows by line; an empty Ref is a gap
    std::vector<Ref<ListRow>> m_spare;  // rows that can be reused
    std::vector<Ref<ListRow>> m_takenRows;  // rows taken while m_line is being filled
    Ref<ListRow> m_previousRow;  // has shown m_line so far
    int m_line = -1;  // the line that is being filled
    bool m_busy = false, m_refreshPending = false;

    std::vector<float> m_lengths;  // of each line; -1: not created yet
    std::vector<float> m_starts;  // the position of each line, and of the end
    int m_startsKnown = 0;  // the last line whose position is up to date
    float m_usualLength = 0;  // assumed for lines that have not been created yet
};
