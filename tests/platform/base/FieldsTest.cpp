/*
 * Checks that FIELDS lets Json read a record from text and write it back, including a base class,
 * nested records, lists and maps. Json::To fills Whole from keys in a different order, and
 * Json::From must then write the members in their declared order.
 */
#include "platform/base/Fields.h"

#include <gmock/gmock.h>

namespace {
enum class Kind { None, Hero = 2 };

struct Part {
    FIELDS(Part, void, id, count, name)
    int id = 0;
    // The test stores 5000000000 here, which a 32-bit integer cannot hold.
    std::int64_t count = 0;
    std::string name;
};

struct Whole : Part {
    FIELDS(Whole, Part, kind, best, parts, byKind, place, rate, open)
    OPTIONAL_FIELDS(Whole, note)
    Kind kind{};
    Part best;
    std::vector<Part> parts;
    std::map<Kind, std::vector<int>> byKind;
    Vec2 place{};
    float rate = 0;
    bool open = false;
    std::string note;
};
}  // namespace

TEST(Fields, RecordIsReadAndWrittenWithItsBaseAndLists) {
    auto w =
        Json::To<Whole>(R"({"open":true,"id":7,"count":5000000000,"kind":2,"best":{"name":"a\"b"},"parts":[{"id":1},{"id":2}],
        "byKind":{"2":[1,2]},"place":[1,2.5],"rate":0.5,"note":"n","unknown":{"x":[]}})");
    EXPECT_EQ(w.id, 7);
    EXPECT_EQ(w.count, 5000000000);
    EXPECT_EQ(w.kind, Kind::Hero);
    EXPECT_EQ(w.parts.at(1).id, 2);
    EXPECT_EQ(w.byKind[Kind::Hero], (std::vector{1, 2}));
    EXPECT_EQ(w.place, Vec2(1, 2.5));
    EXPECT_TRUE(w.open);
    EXPECT_EQ(w.note, "n");
    // The members of Part come first, then those of Whole. Keys that the input left out appear
    // with their defaults, and `unknown` is dropped.
    EXPECT_EQ(Json::From(w), R"({"id":7,"count":5000000000,"name":"","kind":2,"best":{"id":0,"count":0,"name":"a\"b"},)"
                             R"("parts":[{"id":1,"count":0,"name":""},{"id":2,"count":0,"name":""}],"byKind":{"2":[1,2]},)"
                             R"("place":[1,2.5],"rate":0.5,"open":true,"note":"n"})");
}

TEST(Fields, TypeErrorNamesTheMember) {
    EXPECT_THAT([] { Json::To<Whole>(R"({"best":{"id":"x"}})"); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("best: id: a number expected")));
}
