/*
 * Checks the small base helpers, each by itself: number and text formatting, Value conversions,
 * OrderedMap, Curve, Random, Utf8, Md5, the JSON reader and Owned. Fixed inputs are compared with
 * exact results where possible, so a change in rounding or order shows up at once. Random keeps
 * its state between calls, so its test sets the seed before it draws.
 */
#include <gtest/gtest.h>

#include "platform/base/Curve.h"
#include "platform/base/Fields.h"
#include "platform/base/Format.h"
#include "platform/base/Md5.h"
#include "platform/base/Method.h"
#include "platform/base/OrderedMap.h"
#include "platform/base/Random.h"
#include "platform/base/Utf8.h"

namespace {
struct Flash {
    FIELDS(Flash, void, curve, counts)
    Curve curve;
    OrderedMap<std::string, int> counts;
};
}  // namespace

TEST(Format, NumbersAreWrittenInTheirShortestForm) {
    // Doubles keep 15 significant digits: 0.30000000000000004 becomes 0.3, and 999999999999999.9
    // with its 16 digits rounds up to 1E+15. 0.0001 is still written plainly but 0.00001 gets an
    // exponent, and negative zero loses its sign.
    const std::pair<double, const char*> cases[] = {{0.1, "0.1"},
                                                    {0.30000000000000004, "0.3"},
                                                    {12.25, "12.25"},
                                                    {1234567.891, "1234567.891"},
                                                    {0.0001, "0.0001"},
                                                    {0.00001, "1E-05"},
                                                    {1.5e20, "1.5E+20"},
                                                    {1e15, "1E+15"},
                                                    {123456789012345, "123456789012345"},
                                                    {-7, "-7"},
                                                    {-0.0, "0"},
                                                    {1e300, "1E+300"},
                                                    {100, "100"},
                                                    {999999999999999.9, "1E+15"},
                                                    {INFINITY, "Infinity"},
                                                    {-INFINITY, "-Infinity"},
                                                    {NAN, "NaN"}};
    for (auto [number, text] : cases) EXPECT_EQ(General(number), text);
    // A float keeps 7 digits; treated as a double, 0.1F would give 0.100000001490116.
    EXPECT_EQ(General(0.1F), "0.1");
    EXPECT_EQ(General(1.0F / 3), "0.3333333");
    EXPECT_EQ(General(12345678.0F), "1.234568E+07");
}

TEST(Format, FixedDecimalsRoundHalfAwayFromZero) {
    // Rounding follows the number as written in decimal, not its binary value: 2.675 is stored
    // slightly below itself, so exact rounding would give 2.67. A result that rounds to zero has
    // no minus sign, as -0.001 shows.
    struct {
        double number;
        int decimals;
        const char* text;
    } const cases[] = {{2.675, 2, "2.68"},
                       {0.125, 2, "0.13"},
                       {-0.125, 2, "-0.13"},
                       {9.999, 2, "10.00"},
                       {0.5, 0, "1"},
                       {0.04, 1, "0.0"},
                       {-0.001, 2, "0.00"},
                       {0.06, 1, "0.1"},
                       {1234.5, 2, "1234.50"},
                       {0, 1, "0.0"},
                       {1e20, 1, "100000000000000000000.0"},
                       {0.005, 2, "0.01"}};

    for (auto [number, decimals, text] : cases) EXPECT_EQ(Fixed(number, decimals), text) << number;
    EXPECT_EQ(Fixed(2.345F, 2), "2.35");
}

TEST(Format, FillsPlaceholdersAndLeavesOtherBraces) {
    EXPECT_EQ(Format("{1} of {0}, {2:F}, {2:F1}", 5, "three", 1.25), "three of 5, 1.25, 1.3");
    // An index without an argument gives nothing, as {3} does, while the one with 22 digits is
    // left as text.
    EXPECT_EQ(Format("{0}{3}{9999999999999999999999} {x} {} { {0", true), "True{9999999999999999999999} {x} {} { {0");
    EXPECT_EQ(Format("{0} {1} {2} {3}", Args{7, std::string("a"), 0.5F}), "7 a 0.5 ");
    EXPECT_EQ(Format("{0}"), "");
}

TEST(Value, IntegersNeverChangeTheirSign) {
    EXPECT_EQ(Value::Own(std::uint8_t{200}).AsInteger(), 200);
    EXPECT_EQ(Value::Own(std::int64_t{-5}).AsInteger(), -5);
    // The largest unsigned value does not fit in a signed integer of the same size; a plain cast
    // would turn it into -1.
    const Value largest = Value::Own(std::numeric_limits<std::uint64_t>::max());
    EXPECT_EQ(largest.AsInteger(), std::nullopt);
    EXPECT_THROW(ConvertTo(PointerTo<std::int64_t>, largest), std::bad_cast);
    EXPECT_THROW(ConvertTo(PointerTo<std::uint64_t>, Value(-1)), std::bad_cast);
    EXPECT_THROW(ConvertTo(PointerTo<std::int64_t>, Value(1e19)), std::bad_cast);
}

TEST(OrderedMap, KeepsTheOrderOfInsertion) {
    OrderedMap<std::string, int> map{{"z", 1}, {"a", 2}};
    map["m"] = 3;
    // Assigning to an existing key keeps its place, whereas "a", erased here and added again to
    // the copy, goes to the end: z4, m3, a5.
    map["z"] = 4;
    EXPECT_EQ(map.erase("a"), 1U);
    OrderedMap<std::string, int> copy = map;
    map.clear();
    copy["a"] = 5;
    std::string order;
    for (auto& [key, value] : copy) order += key + std::to_string(value);
    EXPECT_EQ(order, "z4m3a5");
    EXPECT_EQ(copy.at("m"), 3);
    EXPECT_THROW(map.at("m"), std::out_of_range);
}

TEST(Curve, InterpolatesBetweenKeysAndClampsAtTheEnds) {
    auto flash = Json::To<Flash>(R"({"curve":[[0.3,0.5],[0.1,1],[0.2,2]],"counts":{"b":1,"a":2}})");
    EXPECT_EQ(Json::From(flash), R"({"curve":[[0.1,1],[0.2,2],[0.3,0.5]],"counts":{"b":1,"a":2}})");
    EXPECT_FLOAT_EQ(flash.curve.At(0), 1);
    EXPECT_FLOAT_EQ(flash.curve.At(0.15F), 1.5F);
    // A straight line would give 1.1 here, so the curve has to leave its key slowly; smoothstep,
    // for example, gives 1.028.
    EXPECT_LT(flash.curve.At(0.11F), 1.05F);
    EXPECT_FLOAT_EQ(flash.curve.At(9), 0.5F);
    EXPECT_FLOAT_EQ(flash.curve.KeyTime(1), 0.2F);
    EXPECT_FLOAT_EQ(Curve().At(1), 0);
}

TEST(Random, StaysInItsRangeAndRepeatsWithItsSeed) {
    Random::Seed(7);
    int first = Random::Int(0, 1000000);
    std::array<int, 3> seen{};
    // The upper bound is excluded: the draws are -1, 0 and 1, shifted to the indices 0 to 2, and
    // at() would throw for others. Of 300 draws each value should get about 100.
    for (int i = 0; i < 300; ++i) ++seen.at(static_cast<std::size_t>(Random::Int(-1, 2) + 1));
    EXPECT_GT(*std::min_element(seen.begin(), seen.end()), 50);
    EXPECT_EQ(Random::Int(5, 5), 5);
    // The width of this range does not fit in 32 signed bits, so a subtraction in int would
    // overflow.
    EXPECT_LT(Random::Int(INT32_MIN, INT32_MAX), INT32_MAX);
    Random::Seed(7);
    EXPECT_EQ(Random::Int(0, 1000000), first);
}

TEST(Utf8, InvalidBytesBecomeReplacementCharacters) {
    const std::u32string mixed = U"a\u00e9\u4e2d\U0001F600";
    EXPECT_EQ(ToUtf8(mixed), "a\xC3\xA9\xE4\xB8\xAD\xF0\x9F\x98\x80");
    EXPECT_EQ(ToCharacters(ToUtf8(mixed)), mixed);
    // A sequence cut short gives one replacement character, and a valid z after it survives. The
    // overlong form C0 AF gives one for each byte, but the encoded surrogate ED A0 80 gives one in
    // all.
    const std::pair<const char*, std::u32string> broken[] = {{"\x80z", U"\uFFFDz"},       {"\xE4\xB8", U"\uFFFD"},
                                                             {"\xE4z", U"\uFFFDz"},       {"\xC0\xAF", U"\uFFFD\uFFFD"},
                                                             {"\xED\xA0\x80", U"\uFFFD"}, {"\xFF", U"\uFFFD"}};
    for (const auto& [bytes, characters] : broken) EXPECT_EQ(ToCharacters(bytes), characters);
}

TEST(Md5, IsTheKnownDigest) { EXPECT_EQ(Md5("abc"), "900150983cd24fb0d6963f7d28e17f72"); }

TEST(Json, VisitorGetsValuesInOrderAndNumbersByType) {
    struct Printer : JsonVisitor {
        std::string log;

        void OnNull() override { log += "null "; }

        void OnBool(bool value) override { log += value ? "true " : "false "; }

        void OnInt(std::int32_t value) override { log += "i" + std::to_string(value) + " "; }

        void OnLong(std::int64_t value) override { log += "l" + std::to_string(value) + " "; }

        void OnDouble(double value) override { log += "d" + General(value) + " "; }

        void OnText(std::string_view value) override { log += std::string(value) + " "; }

        void OnBeginList() override { log += "[ "; }

        void OnEndList() override { log += "] "; }

        void OnBeginRecord() override { log += "{ "; }

        void OnKey(std::string_view key) override { log += std::string(key) + ":"; }

        void OnEndRecord() override { log += "} "; }
    } printer;

    // The type follows spelling and size: 5 is an int but 5.0 and 5e0 are doubles, 3000000000
    // exceeds 2147483647 and becomes a long, and 18446744073709551615 exceeds the 64-bit signed
    // range and becomes a double.
    Json::Read(R"({"z":5,"a":[5.0,5e0,3000000000,-2147483648,null,true],"t":"x\ty","big":18446744073709551615,"e":{}})", printer);
    EXPECT_EQ(printer.log, "{ z:i5 a:[ d5 d5 l3000000000 i-2147483648 null true ] t:x\ty big:d1.84467440737096E+19 e:{ } } ");
    EXPECT_THROW(Json::Read("{\"a\":", printer), std::exception);
}

TEST(Owned, IsEmptyAfterItsObjectHasEnded) {
    Owned<Object> holder = MakeOwned<Object>();
    holder->End();
    Object::FreeEnded();
    // After FreeEnded the handle must read as empty, and so must a Ref made from it, rather than
    // refer to an object that has ended.
    EXPECT_FALSE(holder);
    EXPECT_FALSE(Ref<Object>(holder));
}
