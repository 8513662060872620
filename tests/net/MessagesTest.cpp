#include <gmock/gmock.h>

#include "net/MessageHandler.h"
#include "platform/base/Random.h"
#include "support/ClientTest.h"

// A handler that no table names would never be called: its class is called differently there.
TEST(Messages, EachHandlerHasItsMessage) {
    // These are of the other servers.
    std::set<std::string> known = {"GameVersion", "Receipt",    "Login",    "Register",
                                   "Modify_Acc",  "Modify_Pwd", "Find_Pwd", "Translate"};
    for (const GameMessage& message : GameMessages())
        if (message.handler) {
            EXPECT_TRUE(MessageHandlers::Find(message.handler)) << message.handler << " is named there, but missing";
            known.insert(message.handler);
        }
    for (const std::string& name : MessageHandlers::Names()) EXPECT_TRUE(known.contains(name)) << name;
}

namespace {
// Bodies that get ever closer to what a handler reads: each key that it misses is in the next one.
struct Bodies {
    JsonDoc Next() { return Object(3); }
    void Learn(const std::string& error) {
        auto from = error.find('"'), to = error.rfind('"');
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

// The player's values as they lie in memory: one that was set shows there, and a list that was replaced. Not what a record holds
// that only changed inside.
static std::map<std::string, std::string> State() {
    std::map<std::string, std::string> state;
    Ref<PlayerData> player = GameManager::PlayerData();
    EachField(Registered<PlayerData>::info, &*player, [&](const NamedField& field) {
        state.emplace(field.name, std::string(static_cast<const char*>(field.address), field.type->size));
    });
    return state;
}

struct MessagesTest : ClientTest {
    std::set<std::string> Take(MessageHandler& handler, Bodies& bodies) {  // what a message has changed that was given up
        if (!GameManager::Manager()) Begin();
        const auto before = State();
        JsonDoc body = bodies.Next();
        try {
            handler.Execute(body);
            return {};
        } catch (const std::exception& error) {  // as the dispatcher does, which logs it
            bodies.Learn(error.what());
        }
        std::set<std::string> changed;
        for (const auto& [name, value] : State())
            if (before.at(name) != value) changed.insert(name);
        return changed;
    }
};
TEST_F(MessagesTest, NoneBringsTheClientDown) {
    Log::record = nullptr;  // they all complain, and rightly
    for (const std::string& name : MessageHandlers::Names()) {
        std::printf("%s\n", name.c_str());  // the last one hangs, should this never end
        Bodies bodies;
        std::set<std::string> halfTaken;
        for (int i = 0; i < 100; ++i) halfTaken.merge(Take(*MessageHandlers::Find(name), bodies));
        if (name == "BaseInfo") halfTaken.clear();  // its last value, without which nobody enters, is what guards the others
        EXPECT_THAT(halfTaken, testing::IsEmpty()) << name << " sets them before it has read all";
        t.Step();
    }
}
