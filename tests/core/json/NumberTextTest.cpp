#include "core/json/NumberText.h"

#include <gtest/gtest.h>

#include <charconv>
#include <cmath>
#include <random>

// Short numbers take a fast path, which has to give the same results as the general one.
TEST(NumberTextTest, ShortNumbersMatchTheStandardConversion) {
    std::mt19937 random(1);
    for (int i = 0; i < 300000; ++i) {
        const int digits = static_cast<int>(random()) >> (random() % 31);
        double number = digits / std::pow(10, random() % 8);
        if (i % 4 == 0) number = std::nextafter(number, 0);  // has too many digits for the fast path
        NumberText buffer;
        std::string text(PrintNumber(number, buffer));
        char expected[40];
        std::snprintf(expected, sizeof expected, "%.15G", number);
        ASSERT_EQ(text, number == 0 ? "0" : expected);
        double exact = 0;
        std::from_chars(text.data(), text.data() + text.size(), exact);
        ASSERT_EQ(ReadNumber(text), exact) << text;
    }
}

TEST(NumberTextTest, InvalidNumbersAreRejected) {
    for (const char* text :
         {"", ".", "-", "+-1", "1.2.3", "..5", "1a", "a", "12345:", "1/", "inf", "0x1", "1 2", "\x80", "12.\xFF"})
        EXPECT_FALSE(ReadNumber(text)) << text;
}

TEST(NumberTextTest, UnusualNotationsAreRead) {
    const std::pair<const char*, double> numbers[] = {
        {".5", 0.5},    {"5.", 5},        {"+1.5", 1.5},          {" 7\n", 7},
        {"1E+05", 1e5}, {"-0.25", -0.25}, {"12345678", 12345678}, {"1234567.", 1234567}};
    for (auto [text, number] : numbers) EXPECT_EQ(ReadNumber(text), number) << text;
}
