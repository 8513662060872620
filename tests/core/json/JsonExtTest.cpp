#include "core/json/JsonExt.h"

#include <gtest/gtest.h>

TEST(JsonExtTest, DocumentsAreParsedAndPrinted) {
    std::pair<const char*, const char*> texts[] = {
        {R"({"b": 1, "a": [1, null, 2], "c": {"d": "x\ny"}})", R"({"b":1,"a":[1,2],"c":{"d":"x\ny"}})"},
        {R"({"a": null, "b": true, "a2": -0.5})", R"({"a":null,"b":true,"a2":-0.5})"},
        {R"({"a": 1, "a": 2})", R"({"a":2})"},
        {" ", "null"},
    };
    for (auto [text, printed] : texts) EXPECT_EQ(JsonExt::Print(JsonExt::Parse(text)), printed);
    EXPECT_FALSE(JsonExt::Parse("null"));
    JsonDoc doc = JsonExt::Parse(R"([5, 3000000000, 5.0, 5e0, {"a": null}])");
    EXPECT_TRUE(doc[0].IsInt());
    EXPECT_TRUE(doc[1].IsLong());
    EXPECT_TRUE(doc[2].IsDouble());
    EXPECT_TRUE(doc[3].IsDouble());
}

TEST(JsonExtTest, BrokenOrTooDeeplyNestedTextThrows) {
    for (std::string text : {R"({"a":)", "[1,]", "tru"}) EXPECT_ANY_THROW(JsonExt::Parse(text)) << text;
    auto nested = [](std::size_t levels) { return std::string(levels, '[') + std::string(levels, ']'); };
    EXPECT_TRUE(JsonExt::Parse(nested(64)));
    EXPECT_ANY_THROW(JsonExt::Parse(nested(65)));
}

TEST(JsonExtTest, NullReadsAsAnEmptyStringOnly) {
    JsonDoc doc = JsonExt::Parse(R"({"token": null})");
    EXPECT_TRUE(doc->Contains("token"));
    EXPECT_EQ(doc["token"].As<std::string>(), "");
    EXPECT_ANY_THROW(doc["token"].As<int>());
    EXPECT_ANY_THROW(doc["token"]["x"]);
}

TEST(JsonExtTest, BooleansAndEnumsAreReadFromNumbers) {
    enum class Result { None, Hit, Miss };
    JsonDoc doc({{"hit", 2}, {"text", "0"}});
    EXPECT_TRUE(JsonDataHelper::GetBoolFromInt(doc, "hit"));
    EXPECT_FALSE(JsonDataHelper::GetBoolFromInt(doc, "text"));
    EXPECT_FALSE(JsonDataHelper::GetBoolFromInt(doc, "missing"));
    EXPECT_EQ(JsonDataHelper::GetEnumFromInt<Result>(doc, "hit"), Result::Miss);
    EXPECT_EQ(JsonDataHelper::GetEnumFromInt<Result>(doc, "missing"), Result::None);
}

TEST(JsonExtTest, PrettyTextIsIndented) {
    EXPECT_EQ(
        JsonExt::PrettyPrint(R"({"a":{"b":1},"c":[1,2]})"),
        "{\n    \"a\" : \n    {\n        \"b\" : 1\n    },    \n    \"c\" : \n    [\n        1,        \n        2\n    ]\n}");
    EXPECT_EQ(JsonExt::PrettyPrint(R"({ "a{ \" ,": 'b "]' })"), "{\n    \"a{ \\\" ,\" : 'b \"]'\n}");
    EXPECT_ANY_THROW(JsonExt::PrettyPrint("[]]"));
}
