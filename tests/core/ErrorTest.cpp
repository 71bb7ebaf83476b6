#include <gmock/gmock.h>

#include <stdexcept>
#include <vector>

#include "core/ClassName.h"
#include "core/Signal.h"
#include "core/StackTrace.h"

namespace korvadia {

struct Tower : Listener {};
struct HighTower : Tower {};

namespace {

[[gnu::noinline]] void burn(int floor) {
    if (floor == 0) throw std::runtime_error("fire");
    burn(floor - 1);
    asm volatile("");  // prevents a tail call
}

std::string traceOf(int floors) {
    try {
        burn(floors);
    } catch (const std::exception& error) {
        return stackTraceOf(error);
    }
    return "";
}

TEST(StackTrace, TellsWhereAnErrorWasThrown) {
    const volatile int times = 2;  // volatile, as otherwise the compiler may repeat the call in the code
    std::vector<std::string> traces;
    while (static_cast<int>(traces.size()) < times) traces.push_back(traceOf(2));
    EXPECT_THAT(traces[0], testing::StartsWith("test_core+0x"));
    EXPECT_EQ(traces[0], traces[1]);  // so that equal errors can be counted together
    EXPECT_NE(traces[0], traceOf(3));
    EXPECT_EQ(stackTraceOf(std::runtime_error("never thrown")), "");
}

TEST(ClassName, IsThatOfTheExactClass) {
    const HighTower high;
    const Tower& tower = high;
    EXPECT_EQ(classNameOf(tower), "HighTower");
    EXPECT_EQ(classNameOf(tower).data(), classNameOf(high).data());
}

}  // namespace
}  // namespace korvadia
