#include "data/TableWrapper.inl"
#include "platform/base/Log.h"

// Waits for the text and passes it to `install`. Rethrows its exceptions.
Routine LoadTableText(std::string file, std::function<void(const std::string&)> install) {
    struct Outcome {
        bool loaded = false;
        std::exception_ptr error;
    };

    auto outcome = std::make_shared<Outcome>();  // the text may arrive after this routine has been stopped
    auto onLoaded = [outcome, install](const std::string& text) {
        outcome->loaded = true;
        try {
            install(text);
        } catch (...) {
            outcome->error = std::current_exception();
        }
    };
    if (!TableSource::current) throw std::runtime_error(file + ": there is no source of tables yet");
    auto loading = TableSource::current->Load(file, onLoaded);
    if (!outcome->loaded) co_await loading;  // if the bundle is open, the text arrives at once
    if (!outcome->loaded) throw std::runtime_error(file + ": not found");
    if (outcome->error) std::rethrow_exception(outcome->error);
}

static JsonText Parse(const std::string& file, const std::string& text) {
    try {
        return {text, text.capacity() - text.size()};
    } catch (const std::exception& error) {
        throw std::runtime_error(file + ": " + error.what());
    }
}

IdIndex ReadTable(const std::string& file, const std::string& text, const Type& listOfRows, void* rows) {
    JsonText read = Parse(file, text);
    auto list = read.Root().Find("tvq");
    if (!list || list->GetKind() != JsonView::List) throw std::runtime_error(file + ": has no list of rows \"tvq\"");
    std::size_t count = list->Count();
    auto* row = static_cast<std::byte*>(listOfRows.resize(rows, count));
    std::vector<int> ids;
    ids.reserve(count);
    list->Items([&](JsonView from) {
        std::string errors;
        ReadRecord(*listOfRows.item->record, row, from, [&](const std::string& error) { errors += ", " + error; });
        int id = reinterpret_cast<const Tid*>(row)->_id;
        if (!errors.empty()) Log::Error(file + ", row " + std::to_string(id) + errors);
        ids.push_back(id);
        row += listOfRows.item->size;
    });
    IdIndex index(count);  // built last, as reading the rows would evict it from the CPU cache again and again
    int position = 0;
    for (int id : ids) {
        if (!index.Add(id, position)) throw std::runtime_error(file + ": two rows have the id " + std::to_string(id));
        ++position;
    }
    return index;
}
