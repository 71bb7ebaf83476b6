#include "core/Callable.h"

#include <gtest/gtest.h>

#include <memory>

namespace korvadia {
namespace {

struct Clerk : Listener {
    void file(int page, int shelf) { filed += page * shelf; }
    void burn() {}
    int filed = 0;
};

TEST(Callable, IsItsObjectAndFunctionWhateverItCarries) {
    auto clerk = std::make_unique<Clerk>();
    const Callable<int> file(clerk.get(), &Clerk::file, 3), burn(clerk.get(), &Clerk::burn);
    file(5);
    EXPECT_EQ(clerk->filed, 15);
    EXPECT_TRUE(file == Callable<int>(clerk.get(), &Clerk::file, 4));
    EXPECT_FALSE(file == burn);
    EXPECT_TRUE(file);
    clerk.reset();
    EXPECT_FALSE(file);
    file(5);
}

TEST(Callable, MayBeALambdaWithItsOwner) {
    int filed = 0;
    auto clerk = std::make_unique<Clerk>();
    const Callable<int> file(clerk.get(), [&](int page, int shelf) { filed += page * shelf; }, 3);
    file(5);
    clerk.reset();
    file(5);
    EXPECT_EQ(filed, 15);
    EXPECT_FALSE(file);
}

}  // namespace
}  // namespace korvadia
