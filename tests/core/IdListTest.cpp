#include "core/IdList.h"

#include <gmock/gmock.h>

TEST(IdListTest, InvalidNumberReadsAsZero) {
    EXPECT_THAT(ReadIds("12!abc!7"), testing::ElementsAre(12, 0, 7));
    EXPECT_THAT(ReadIds(""), testing::IsEmpty());
}
