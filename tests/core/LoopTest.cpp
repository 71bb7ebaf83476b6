#include "core/Loop.h"

#include <gmock/gmock.h>

#include <chrono>
#include <ctime>
#include <optional>
#include <string>
#include <thread>

namespace korvadia {
namespace {

using namespace std::chrono_literals;

struct Water : Listener {
    Water(Loop& loop, std::string name, std::string& heard) : loop(loop), name(std::move(name)), heard(heard) {}
    void drip() { heard += name + std::to_string(loop.wallTime() - 1000) + " "; }
    void burst() { throw std::runtime_error("burst"); }
    void onError(std::exception_ptr) { heard += "error "; }
    Loop& loop;
    std::string name;
    std::string& heard;
    Timer timer{this, &Water::drip};
};

struct LoopTest : testing::Test {
    LoopTest() { loop.drive(1000); }
    Loop loop;
    const std::atomic<bool> isOver = false;
    std::string heard;
};

TEST_F(LoopTest, CallsTimersAtTheirMomentInOrder) {
    Water a(loop, "a", heard), b(loop, "b", heard), c(loop, "c", heard);
    a.timer.repeat(1000);
    b.timer.start(1000);
    c.timer.start(500);
    loop.advance(400);
    c.timer.start(1600);  // starts the whole delay again
    loop.advance(2600);
    EXPECT_EQ(heard, "a1000 b1000 c2000 a2000 a3000 ");
    a.timer.stop();
    b.timer.start(720000000);
    loop.advance(720000000);
    EXPECT_THAT(heard, testing::EndsWith("a3000 b720003000 "));
    EXPECT_FALSE(b.timer.isRunning());
}

TEST_F(LoopTest, StandsStillWhileWorkIsUnderWay) {
    Water clock(loop, "tick", heard);
    clock.timer.start(100);
    loop.background([] { std::this_thread::sleep_for(20ms); }, [&] { heard += "read "; });
    std::thread server([&, work = Loop::Work(loop)] {
        std::this_thread::sleep_for(30ms);
        loop.delay(250, isOver);
        std::this_thread::sleep_for(10ms);
        loop.post([this] { heard += "late" + std::to_string(loop.wallTime() - 1000) + " "; });
    });
    EXPECT_EQ(heard, "");  // a posted task never runs inside the call that posts it
    loop.advance(300);
    server.join();
    EXPECT_EQ(heard, "read tick100 late250 ");
}

TEST_F(LoopTest, HearsTheNetworkOnceAllIsDoneHere) {
    struct Network : Loop::Sleeper {
        explicit Network(std::string& heard) : heard(heard) {}
        void sleep(double) override { heard += "network "; }
        void wake() override {}
        std::string& heard;
    } network(heard);
    loop.set_sleeper(&network);
    loop.background([] { std::this_thread::sleep_for(20ms); }, [&] { heard += "first "; });
    loop.background([] {}, [&] { heard += "second "; });
    loop.turn(0);
    EXPECT_EQ(heard, "first second ") << "in the order of their start";
    loop.turn(0);
    EXPECT_THAT(heard, testing::EndsWith("network "));
    loop.set_sleeper(nullptr);
}

TEST_F(LoopTest, ALateAnswerWhoseCallerHasGoneHidesNoWork) {
    std::optional<Loop::Work> exchange(loop);
    std::thread server([&] { loop.delay(250, isOver); });
    loop.settle();
    exchange.reset();
    loop.background([] { std::this_thread::sleep_for(20ms); }, [&] { heard += "read"; });
    loop.settle();
    EXPECT_EQ(heard, "read");
    loop.advance(250);
    server.join();
}

TEST_F(LoopTest, GoesOnAfterErrors) {
    Water pipe(loop, "", heard);
    loop.uncaughtError.add(&pipe, &Water::onError);
    loop.uncaughtError.add(&pipe, &Water::burst);  // the handler of last resort fails, too
    pipe.timer.callback = Callable<>(&pipe, &Water::burst);
    pipe.timer.repeat(10);
    loop.post([] { throw 1; });
    loop.post([&] { heard += "still here "; });
    loop.background([] { throw std::runtime_error("no such file"); }, [&] { heard += "never"; });
    testing::internal::CaptureStderr();
    loop.advance(20);
    EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::HasSubstr("burst"));
    EXPECT_EQ(heard, "error still here error error error ");
}

TEST(Loop, RestsWhenThereIsNothingToDo) {
    Loop loop;
    const auto start = std::clock();
    std::thread friendly([&] {
        std::this_thread::sleep_for(200ms);
        loop.post([&] { loop.stop(); });
    });
    loop.run();
    friendly.join();
    EXPECT_LT(1000.0 * (std::clock() - start) / CLOCKS_PER_SEC, 20);
}

TEST(Loop, ForgetsWhatHasEnded) {
    struct Last : Counted {
        explicit Last(bool& gone) : gone(gone) {}
        ~Last() override { gone = true; }
        bool& gone;
    };
    bool gone = false;
    std::string heard;
    auto loop = std::make_unique<Loop>();
    Water orphan(*loop, "", heard);
    {
        Water passing(*loop, "", heard);
        passing.timer.start(1);
    }
    orphan.timer.start(1);
    loop->post([&] {
        loop->keepForTurn(make<Last>(gone));
        EXPECT_FALSE(gone);
    });
    loop->turn();
    EXPECT_TRUE(gone);
    loop->background([] {}, [] {});
    loop = nullptr;
    EXPECT_FALSE(orphan.timer.isRunning());
    EXPECT_EQ(heard, "");
}

}  // namespace
}  // namespace korvadia
