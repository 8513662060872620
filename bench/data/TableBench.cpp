// Loads all tables of a full game, 50 MB of text, and compares this with the time that the JSON parser alone takes for the text.
#include <benchmark/benchmark.h>
#include <simdjson.h>

#include <chrono>
#include <random>

#include "data/TableManager.h"
#include "data/TableWrapper.h"

namespace {
constexpr std::size_t kSize = 50'000'000;  // of all tables together
constexpr std::size_t kTables = 67;

// Generates the tables' files, with numbers, texts and lists of realistic length.
class RowMaker {
public:
    std::string File(const ClassInfo& row, std::size_t size) {
        std::string text = R"({"tvq":[)";
        for (int id = 1; text.size() < size; ++id) {
            if (id > 1) text += ',';
            Record(row, text, id * 10 + 1000);
        }
        return text += "]}";
    }

private:
    void Record(const ClassInfo& info, std::string& to, int id) {
        std::vector<std::max_align_t> memory(200);  // only used to list the fields, never as an object
        to += '{';
        const std::size_t start = to.size();
        EachField(info, memory.data(), [&](const NamedField& field) {
            if (to.size() > start) to += ',';
            PrintJsonText(to, field.name);
            to += ':';
            if (field.name == "_id" || field.name == "ID") to += std::to_string(id);
            else Value(*field.type, to);
        });
        to += '}';
    }

    void Value(const Type& type, std::string& to) {
        if (type.kind == Type::Record) return Record(*type.record, to, 0);
        if (type.kind == Type::List) {
            to += '[';
            for (int i = 0, count = Below(5); i < count; ++i) {
                if (i > 0) to += ',';
                Value(*type.item, to);
            }
            to += ']';
        } else if (type.value == typeid(std::string))
            PrintJsonText(to, std::string("common/icon_of_a_thing_4711").substr(0, static_cast<std::size_t>(Below(27))));
        else if (type.value == typeid(float)) PrintJsonNumber(to, Below(1000) / 100.0);
        else if (type.value == typeid(bool)) to += Below(2) ? "true" : "false";
        else to += std::to_string(Below(3) ? Below(100) : Below(2'000'000));
    }

    int Below(int end) { return std::uniform_int_distribution(0, end - 1)(m_random); }  // a random number

    std::mt19937 m_random{7};
};

// Generates each table when it is loaded for the first time.
struct Source : TableSource {
    std::map<std::string, std::string> files;

    RoutineRef Load(const std::string& file, std::function<void(const std::string&)> arrived) override {
        std::string& text = files[file];
        if (text.empty()) text = RowMaker().File(RowOf(file), kSize / kTables);
        arrived(text);
        return {};
    }

    static const ClassInfo& RowOf(const std::string& file) {
        std::string name = file.substr(6);
        if (name.starts_with("Languages")) name = "Language";
        if (name == "StarIcon") name = "HeroStar";
        for (const char* ending : {"", "Data", "Tab"})
            if (const ClassInfo* found = FindClass(name + ending); found && found->Is(*FindClass("Tid"))) return *found;
        throw std::runtime_error("no rows are known for " + file);
    }
};

struct NoRows : TableSource {
    RoutineRef Load(const std::string&, std::function<void(const std::string&)> arrived) override {
        arrived(R"({"tvq":[]})");
        return {};
    }
};

// Loads all tables as the client does, a part of them in each frame. Returns the duration of the longest frame in seconds.
double LoadInFrames(TableSource& source) {
    using std::chrono::steady_clock;  // the game's clock may be simulated
    TableSource* packaged = std::exchange(TableSource::current, &source);
    double longest = 0;
    auto frameStart = steady_clock::now();
    auto endFrame = [&] {
        const auto now = steady_clock::now();
        longest = std::max(longest, std::chrono::duration<double>(now - frameStart).count());
        frameStart = now;
    };
    RoutineRef loading = Routines::Start(TableManager::LoadTables());
    endFrame();
    while (!loading.Done()) {
        Clock::NextFrame();
        Routines::Step();
        endFrame();
    }
    TableSource::current = packaged;
    return longest;
}

Source& Tables() {  // generates all tables
    static Source source;
    if (source.files.empty()) {
        LoadInFrames(source);
        if (!TableManager::s_bFinish) throw std::runtime_error("tables do not load");
    }
    return source;
}

std::int64_t Size() {
    std::int64_t size = 0;
    for (const auto& [name, text] : Tables().files) size += static_cast<std::int64_t>(text.size());
    return size;
}

void LoadAllTables(benchmark::State& state) {
    Log::output = false;  // every load would log that there is no patch
    Tables();
    double longest = 0;
    for (auto _ : state) {
        state.PauseTiming();
        NoRows none;
        LoadInFrames(none);  // frees the old tables, which is not measured: a client loads its tables only once
        state.ResumeTiming();
        longest = std::max(longest, LoadInFrames(Tables()));
    }
    state.counters["longest frame, ms"] = longest * 1000;  // should be at most 50
    state.SetBytesProcessed(state.iterations() * Size());
}

std::size_t Walk(simdjson::dom::element node) {  // visits each value; the result only keeps the compiler from omitting that
    switch (node.type()) {
        case simdjson::dom::element_type::ARRAY: {
            std::size_t sum = 0;
            for (auto item : simdjson::dom::array(node)) sum += Walk(item);
            return sum;
        }
        case simdjson::dom::element_type::OBJECT: {
            std::size_t sum = 0;
            for (auto [key, value] : simdjson::dom::object(node)) sum += key.size() + Walk(value);
            return sum;
        }
        case simdjson::dom::element_type::STRING: return node.get_string().value_unsafe().size();
        case simdjson::dom::element_type::INT64: return static_cast<std::size_t>(node.get_int64().value_unsafe());
        default: return 1;
    }
}

void ParseTextOnly(benchmark::State& state) {
    for (auto _ : state)
        for (const auto& [name, text] : Tables().files) {
            simdjson::dom::parser parser;
            benchmark::DoNotOptimize(Walk(parser.parse(text)));
        }
    state.SetBytesProcessed(state.iterations() * Size());
}
BENCHMARK(LoadAllTables)->Unit(benchmark::kMillisecond);
BENCHMARK(ParseTextOnly)->Unit(benchmark::kMillisecond);
}  // namespace
