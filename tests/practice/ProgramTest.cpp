/*
 * Runs the built program as a process of its own and checks how it keeps its world in a file: when
 * it writes, who may read it, and what it says if it can't.
 */
#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

#include "support/PlayerFiles.h"

namespace korvadia::practice {
namespace {

namespace fs = std::filesystem;

// The program `practice`. It is ready when it has printed its first line.
class Program {
public:
    // The shell prints its process id and then becomes the program by exec, so the id on the first
    // line is the program's own. The members are declared in the order in which the lines are
    // read: first _id, then said.
    explicit Program(const std::string& kept)
        : _output(popen(
              ("echo $$; exec '" KORVADIA_BUILD "/bin/practice' --towns 5 --keep '" + kept + "' 2>&1").c_str(), "r")),
          _id(std::stoi(line())),
          said(line()) {}
    ~Program() { end(SIGKILL); }

    // Gives the wait status, 0 after an orderly exit. The exchange leaves null behind, so the
    // destructor doesn't close the pipe a second time.
    int end(int signal) {
        if (!_output) return 0;
        kill(_id, signal);
        return pclose(std::exchange(_output, nullptr));
    }

    std::string line() {
        char text[500] = "";
        return std::fgets(text, sizeof text, _output) ? text : "";
    }
    bool hasEnded() const { return std::feof(_output); }

private:
    FILE* _output;
    pid_t _id;

public:
    const std::string said;
};

TEST(PracticeProgram, KeepsItsWorldSoonAndAtAHangUpForItsOwnerAlone) {
    const PlayerFiles player;
    fs::create_directories(player.folder);
    const std::string kept = player.folder + "/state.json";
    EXPECT_EQ(Program(kept).end(SIGHUP), 0);
    EXPECT_EQ(fs::status(kept).permissions(), fs::perms::owner_read | fs::perms::owner_write);

    fs::remove(kept);
    const Program running(kept);
    EXPECT_THAT(Program(kept).said, testing::HasSubstr("another practice world keeps " + kept));
    // Waits at most 100 * 0.1 = 10 seconds.
    for (int tenth = 0; tenth < 100 && !fs::exists(kept); ++tenth) usleep(100'000);
    EXPECT_TRUE(fs::exists(kept));
}

TEST(PracticeProgram, SaysAtOnceAndAtTheEndThatItsWorldIsNotKept) {
    const PlayerFiles player;
    const std::string kept = player.folder + "/state.json";
    fs::create_directories(kept + ".new");  // a folder is where the program wants to write its file
    Program running(kept);
    while (running.line().find("NOT being kept") == std::string::npos) ASSERT_FALSE(running.hasEnded());
    EXPECT_NE(running.end(SIGTERM), 0);
}

}  // namespace
}  // namespace korvadia::practice
