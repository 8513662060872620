#include <gmock/gmock.h>

#include "net/MessageHandler.h"
#include "platform/base/Random.h"
#include "support/ClientTest.h"

// A handler that is missing in the message table, for example because of a misspelt name, would never be called.
TEST(Messages, EveryHandlerIsInTheMessageTable) {
    // Handlers for messages of the launch and login servers.
    std::set<std::string> known = {"GameVersion", "Receipt",    "Login",    "Register",
                                   "Modify_Acc",  "Modify_Pwd", "Find_Pwd", "Translate"};
    for (const GameMessage& message : GameMessages())
        if (message.handler) {
            EXPECT_TRUE(MessageHandlers::Find(message.handler)) << message.handler << " is in the message table, but missing";
            known.insert(message.handler);
        }
    for (const std::string& name : MessageHandlers::Names()) EXPECT_TRUE(known.contains(name)) << name;
}

namespace {
// Generates random message bodies. Each key that a handler reports as missing is added to the following ones.
struct RandomBodies {
    JsonDoc Next() { return Object(3); }

    void AddMissingKey(const std::string& error) {
        auto from = error.find('"');
        auto to = error.rfind('"');
        if (error.starts_with("the document has no") && to > from) keys.insert(error.substr(from + 1, to - from - 1));
    }

private:
    JsonDoc Object(int depth) {
        JsonDoc object{};
        object = JsonData::Create();
        for (const std::string& key : keys)
            if (Random::Int(0, 20) > 0) object->Set(key, Any(depth));
        return object;
    }

    JsonDoc Any(int depth) {
        switch (Random::Int(0, depth > 0 ? 9 : 6)) {
            case 0: return JsonDoc(std::int64_t{1} << Random::Int(0, 63));
            case 1: return JsonDoc(static_cast<double>(Random::Float(-1e9F, 1e9F)));
            case 2: return JsonDoc("<color=#FF0000>text");
            case 3: return JsonDoc(Random::Int(0, 2) == 1);
            case 4:
            case 5: return JsonDoc(Random::Int(-2, 40));
            case 6: return Object(depth - 1);
            default: return List(depth - 1);
        }
    }

    JsonDoc List(int depth) {
        JsonDoc list = JsonData::Create();
        const bool numbers = Random::Int(0, 2) == 0;
        for (int i = Random::Int(0, 20); i > 0; --i) list->Add(numbers ? JsonDoc(Random::Int(-1, 10)) : Any(depth));
        return list;
    }

    std::set<std::string> keys;
};
}  // namespace

// Returns the raw bytes of the player's fields, which show changed values and replaced lists, but not changes within a record.
static std::map<std::string, std::string> State() {
    std::map<std::string, std::string> state;
    Ref<PlayerData> player = GameManager::PlayerData();
    EachField(Registered<PlayerData>::info, &*player, [&](const NamedField& field) {
        state.emplace(field.name, std::string(static_cast<const char*>(field.address), field.type->size));
    });
    return state;
}

struct MessagesTest : ClientTest {
    // Runs the handler with a random message. If it fails, returns the fields that it has changed before.
    std::set<std::string> RunHandler(MessageHandler& handler, RandomBodies& bodies) {
        if (!GameManager::Manager()) CreateClient();
        const auto before = State();
        JsonDoc body = bodies.Next();
        try {
            handler.Execute(body);
            return {};
        } catch (const std::exception& error) {  // in the client, the dispatcher catches and logs it
            bodies.AddMissingKey(error.what());
        }
        std::set<std::string> changed;
        for (const auto& [name, value] : State())
            if (before.at(name) != value) changed.insert(name);
        return changed;
    }
};

TEST_F(MessagesTest, RandomMessagesNeitherCrashNorApplyHalfway) {
    Log::record = nullptr;  // errors are expected from all handlers
    for (const std::string& name : MessageHandlers::Names()) {
        std::printf("%s\n", name.c_str());  // if the test hangs, the last name printed is the culprit
        RandomBodies bodies;
        std::set<std::string> changedFields;
        for (int i = 0; i < 100; ++i) changedFields.merge(RunHandler(*MessageHandlers::Find(name), bodies));
        if (name == "BaseInfo") changedFields.clear();  // may be half read: nobody enters without its last value
        EXPECT_THAT(changedFields, testing::IsEmpty()) << name << " changes these fields before it has read the whole message";
        t.Step();
    }
}
