#include "core/json/JsonData.h"

#include <gmock/gmock.h>

#include "support/ExceptionText.h"

using testing::ElementsAre;

TEST(JsonDataTest, RequestCanBeBuiltInOneExpression) {
    std::vector<int> ids{3, 4};
    JsonDoc doc(
        {{"gid", 5}, {"name", "Iris"}, {"list", ids}, {"at", {{"x", 0.5}, {"far", true}}}, {"id", std::int64_t{1} << 40}});
    EXPECT_THAT(doc->Keys(), ElementsAre("gid", "name", "list", "at", "id"));
    int gid = doc["gid"];
    std::string name;
    name = doc["name"];
    EXPECT_EQ(gid, 5);
    EXPECT_EQ(name, "Iris");
    EXPECT_EQ(doc["list"][1], 4);
    EXPECT_EQ(doc["at"]["x"], 0.5);
    EXPECT_TRUE(doc["at"]["far"].IsBoolean());
    EXPECT_TRUE(doc["id"].IsLong());
    int sum = 0;
    for (JsonData& id : doc["list"]) sum += id.As<int>();
    EXPECT_EQ(sum, 7);
}

TEST(JsonDataTest, ValuesConvertBetweenTypes) {
    struct Case {
        JsonDoc value;
        std::string text, whole32, whole64, real, truth;
    };

    const char* no32 = "Instance of JsonData doesn't hold a double string to Int32";
    const char* no64 = "Instance of JsonData doesn't hold a double string to Int64";
    const char* noReal = "Instance of JsonData doesn't hold a double string";
    const char* noTruth = "Instance of JsonData doesn't hold a Boolean";
    Case cases[] = {
        {"12.7", "12.7", "12", "12", "12.7", noTruth},
        {" -1e3 ", " -1e3 ", "-1000", "-1000", "-1000", noTruth},
        {"abc", "abc", no32, no64, noReal, noTruth},
        {"", "", no32, no64, noReal, noTruth},
        {"0x10", "0x10", no32, no64, noReal, noTruth},
        {5, "5", "5", "5", "5", "1"},
        {true, "True", "1", "1", "1", "1"},
        {std::int64_t{4294967296}, "4294967296", "0", "4294967296", "4294967296", "1"},
        {-1e30, "-1E+30", "-2147483648", "-9223372036854775808", "-1E+30", "1"},
        {0.1 + 0.2, "0.3", "0", "0", "0.3", "1"},
        {0.00001, "1E-05", "0", "0", "1E-05", "1"},
        {-0.0, "0", "0", "0", "0", "0"},
        {std::nan(""), "NaN", "0", "0", "NaN", "1"},
        {JsonData::Create(), "Instance of JsonData doesn't hold a string", "Instance of JsonData doesn't hold a int",
         "Instance of JsonData doesn't hold a long", "Instance of JsonData doesn't hold a double", noTruth},
    };
    auto read = [](auto f) {
        std::string text;
        std::string error = ExceptionText([&] { text = JsonDoc(f())->As<std::string>(); });
        return error == "none" ? text : error;
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.text);
        const JsonData& value = *c.value;
        EXPECT_EQ(read([&] { return value.As<std::string>(); }), c.text);
        EXPECT_EQ(read([&] { return value.As<int>(); }), c.whole32);
        EXPECT_EQ(read([&] { return value.As<std::int64_t>(); }), c.whole64);
        EXPECT_EQ(read([&] { return value.As<double>(); }), c.real);
        EXPECT_EQ(read([&] { return int{value.As<bool>()}; }), c.truth);
    }
    JsonDoc wide(std::int64_t{0x1'8000'FFFE});
    EXPECT_EQ(wide->As<std::uint16_t>(), 0xFFFE);
    EXPECT_EQ(wide->As<std::int8_t>(), -2);
    EXPECT_EQ(wide->As<std::uint32_t>(), 0x8000'FFFEu);
    EXPECT_EQ(JsonDoc(-1)->As<std::uint64_t>(), ~std::uint64_t{0});
}

TEST(JsonDataTest, MisuseIsAnErrorAndChangesNothing) {
    JsonDoc doc({{"list", std::vector<int>{1}}});
    EXPECT_EQ(ExceptionText([&] { doc["list"]["x"]; }), "Instance of JsonData is not a dictionary");
    EXPECT_EQ(ExceptionText([&] { doc[0]; }), "Instance of JsonData is not a list");
    EXPECT_EQ(ExceptionText([&] { doc->Add(1); }), "Instance of JsonData is not a list");
    EXPECT_EQ(ExceptionText([&] { doc->SetType(JsonType::Array); }), "The JsonData should be null when set type");
    EXPECT_THROW(doc["list"][1], std::out_of_range);
    EXPECT_THROW(doc["list"][-1], std::out_of_range);
    EXPECT_THROW(doc["missing"], JsonError);
    EXPECT_THROW(*JsonDoc(), NullReferenceError);
    EXPECT_EQ(doc->Count(), 1);

    JsonDoc fresh = JsonData::Create();
    EXPECT_EQ(ExceptionText([&] { fresh->Count(); }), "The JsonData instance has to be initialized first");
    fresh->Add(nullptr);
    EXPECT_EQ(fresh->Type(), JsonType::None);
    EXPECT_THROW(fresh["x"], JsonError);
    EXPECT_TRUE(fresh->IsObject());
}

TEST(JsonDataTest, RemovedValueOutlivesItsDocument) {
    JsonDoc report;
    {
        JsonDoc doc(
            {{"code", 0}, {"report", {{"rounds", std::vector<std::string>{"a", "a text that is longer than a short one"}}}}});
        report = doc->Remove("report");
        EXPECT_TRUE(doc->Contains("report"));
        EXPECT_EQ(doc["report"].Type(), JsonType::None);
        EXPECT_FALSE(doc->Remove("other"));
    }
    for (int i = 0; i < 200; ++i) JsonDoc({{"rounds", "others that take what was given back, as long as before"}});
    EXPECT_EQ(report["rounds"][1], "a text that is longer than a short one");
}

TEST(JsonDataTest, ValuesAreFoundInLargeDocuments) {
    JsonDoc doc = JsonData::Create();
    JsonDoc list = JsonData::Create();
    for (int i = 0; i < 5000; ++i) {
        doc->Set(std::to_string(i), i);
        list->Add(i);
        ASSERT_EQ(doc[std::to_string(i / 2)], i / 2);
        ASSERT_EQ(list[i / 3], i / 3);
    }
    doc->Set("7", "seven");
    EXPECT_EQ(doc->Count(), 5000);
    EXPECT_EQ(doc["7"], "seven");
    EXPECT_FALSE(doc->Contains("5000"));
    EXPECT_EQ(doc->Keys()[7], "7");
}

TEST(JsonDataTest, AddedValueCanStillBeModified) {
    JsonDoc doc = JsonData::Create();
    JsonDoc made({{"id", 1}});
    JsonData& hero = *made;
    doc->Set("hero", std::move(made));
    hero.Set("level", 3);
    EXPECT_EQ(doc["hero"]["level"], 3);
}

TEST(JsonDataTest, DeepDocumentIsDestroyedWithoutStackOverflow) {
    JsonDoc deep = JsonData::Create();
    for (int i = 0; i < 1'000'000; ++i) {
        JsonDoc outer = JsonData::Create();
        outer->Add(std::move(deep));
        deep = std::move(outer);
    }
}
