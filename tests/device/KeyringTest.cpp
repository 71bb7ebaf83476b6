/*
 * Plays whole starts of the game against a real D-Bus and a real gnome-keyring, and checks which
 * login each start finds. EXPECT_EXIT runs every start in a child process, which opens its own
 * bus, reads and replaces the login in an EncryptedStore, tells the result on stderr and is then
 * killed with its daemons. Starts with the same home folder share its files and nothing else, so
 * one start sees what an earlier one has left on disk.
 */
#include <dlfcn.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include <csignal>
#include <cstring>
#include <fstream>

#include "device/Device.h"
#include "device/Fixture.h"

namespace korvadia {

namespace {

// What the desktop's bus starts when the game first asks for the keyring.
constexpr const char* OPEN = "/bin/sh -c 'printf secret | exec gnome-keyring-daemon --unlock --foreground'";
// With login.keyring moved away, --unlock creates a new one with the password from its input. The
// older login then lies in old.keyring, which stays closed.
constexpr const char* RENAMED =
    "/bin/sh -c 'cd $XDG_DATA_HOME/keyrings; mv login.keyring old.keyring; printf secret | exec gnome-keyring-daemon "
    "--unlock --foreground'";
constexpr const char* LOCKED = "/usr/bin/gnome-keyring-daemon --start --foreground --components=secrets";
// The daemon dies after two seconds, while the prompt still waits for its answer. With
// --foreground, timeout stays in the process group, where the final SIGKILL reaches it.
constexpr const char* CRASHING =
    "/usr/bin/timeout --foreground -s KILL 2 /usr/bin/gnome-keyring-daemon --start --foreground --components=secrets";
// The bus does start this program, but it never takes the name org.freedesktop.secrets, so no
// keyring answers.
constexpr const char* SILENT = "/bin/sleep 9";
constexpr const char* ABSENT = nullptr;

// A finished start and one stopped by the alarm both end with this signal. Only the text on stderr
// tells them apart.
const testing::KilledBySignal ended(SIGKILL);

// Opens a D-Bus session for this process. Both end together, after a minute at the latest.
void openDesktop(const std::string& home, const char* keyring) {
    // The child leads a group of its own, which the programs it starts inherit. Without this,
    // kill(0, SIGKILL) would hit the test runner too.
    setpgid(0, 0);
    std::signal(SIGALRM, [](int) { kill(0, SIGKILL); });
    alarm(60);

    std::filesystem::create_directories(home + "/services");
    std::ofstream(home + "/bus") << "<busconfig><type>session</type><listen>unix:dir=" << home
                                 << "</listen><servicedir>" << home
                                 << "/services</servicedir><policy context='default'>"
                                 << "<allow send_destination='*'/><allow eavesdrop='true'/><allow own='*'/>"
                                 << "</policy></busconfig>";
    const std::string service = home + "/services/keyring.service";
    // An earlier start with the same home has left its service here. For ABSENT nothing overwrites
    // it, so it has to go.
    std::filesystem::remove(service);
    if (keyring) std::ofstream(service) << "[D-BUS Service]\nName=org.freedesktop.secrets\nExec=" << keyring << "\n";

    // These must be set before popen(), because the bus and the keyring it starts inherit them.
    // They lead the keyring's files into home.
    for (const char* folder : {"HOME", "XDG_DATA_HOME", "XDG_RUNTIME_DIR"}) setenv(folder, home.c_str(), 1);
    setenv("GNOME_KEYRING_TEST_PROMPTER", ":1.0", 1);  // the first program on the bus answers the keyring
    const std::string bus = "exec dbus-daemon --nofork --print-address --config-file=" + home + "/bus 2>/dev/null";
    char address[200];
    // fgets() waits until the bus has printed its address, so nobody connects too early. The pipe
    // stays open, and the bus runs until the group is killed.
    if (!std::fgets(address, sizeof address, popen(bus.c_str(), "r"))) std::abort();
    *std::strchr(address, '\n') = '\0';
    setenv("DBUS_SESSION_BUS_ADDRESS", address, 1);
}

// raise() runs the handler that kills the group, so the caller's objects are not destroyed.
// Reaching abort() would end the child with another signal, which the tests reject.
[[noreturn]] void closeDesktop(const std::string& told) {
    std::fprintf(stderr, "%s\n", told.c_str());
    std::raise(SIGALRM);
    std::abort();
}

// The parameter types of the C function are deduced from the arguments, so callers must pass
// exactly the types it expects, such as unsigned for the delay and a closing nullptr for the list
// of properties.
int callPrompter(const std::string& name, auto... values) {
    static void* const library = dlopen("libgcr-base-3.so.1", RTLD_NOW);
    void* const function = dlsym(library, ("gcr_mock_prompter_" + name).c_str());
    return reinterpret_cast<int (*)(decltype(values)...)>(function)(values...);
}

// The player types the keyring's password, and takes some time for that.
void answerAfter(unsigned milliseconds) {
    callPrompter("start");
    callPrompter("set_delay_msec", milliseconds);
    callPrompter("expect_password_ok", "secret", nullptr);
}

// If the player is asked again, he gives in.
void cancelOnce() {
    // The prompter answers in the order of these calls. A second prompt would get the right
    // password and open the keyring, and the expected "locked, then locked" would no longer come.
    callPrompter("start");
    callPrompter("expect_password_cancel");
    callPrompter("expect_password_ok", "secret", nullptr);
}

// One start of the game: tells the login that the game finds, and what it finds after the player has begun anew.
[[noreturn]] void start(const std::string& home, const char* keyring, const char* newLogin,
                        void (*answer)() = nullptr) {
    openDesktop(home, keyring);
    // The prompter has to connect before SecretService does, as the keyring looks for it under the
    // name of the first connection.
    if (answer) answer();
    Loop loop;
    DesktopFiles files("", home + "/game");
    SecretService service;
    EncryptedStore store(files, &service);
    Listener game;
    // The store opens while the loop runs, and its answer stops the loop. If none came, the alarm
    // would end the child without a text.
    store.open({&game, [&] { loop.stop(); }});
    loop.run();
    const auto login = [&] {
        try {
            return store.get("login").value_or("none");
        } catch (const StoreError&) {
            return std::string("locked");
        }
    };
    const std::string found = login();
    try {
        // A refused write needs no report here, since the second login() shows what the store
        // holds after it.
        store.set("login", newLogin);
    } catch (const StoreError&) {
    }
    closeDesktop(found + ", then " + login());
}

// The player closes the game while the keyring asks for its password.
[[noreturn]] void startAndClose(const std::string& home) {
    openDesktop(home, LOCKED);
    answerAfter(60'000);
    {
        // Device and Loop are destroyed at the end of this block, while the prompt is still open.
        // "closed" is printed only if their destructors return.
        Loop loop;
        Device device(loop, {home, home + "/game"});
        device.secureStore.open({});
        while (!callPrompter("is_prompting")) loop.turn(10);
    }
    closeDesktop("closed");
}

}  // namespace

TEST(KeyringDeathTest, StoredLoginsOutliveAKeyringThatStaysClosed) {
    const struct {
        const char* name;
        const char* keyring;
        void (*answer)();
        const char* finds;
        const char* nextFinds;
    } starts[] = {
        {"locked", LOCKED, cancelOnce, "locked, then locked", "Penelope"},
        {"opened again", LOCKED, [] { answerAfter(6000); }, "Penelope, then Odysseus", "Odysseus"},
        {"another is the default", RENAMED, cancelOnce, "locked, then locked", "Penelope"},
        {"crashed", CRASHING, [] { answerAfter(60'000); }, "locked, then locked", "Penelope"},
        {"unanswered", SILENT, nullptr, "locked, then locked", "Penelope"},
        {"absent", ABSENT, nullptr, "locked, then locked", "Penelope"},
    };
    // The first start stores Penelope, the second tries to replace her under the given conditions,
    // and the third shows what has lasted. Where the second was locked out, the third must still
    // find Penelope.
    for (const auto& at : starts) {
        SCOPED_TRACE(at.name);
        const test::Folder home;
        EXPECT_EXIT(start(home.path, OPEN, "Penelope"), ended, "none, then Penelope");
        EXPECT_EXIT(start(home.path, at.keyring, "Odysseus", at.answer), ended, at.finds);
        // In the renamed case OPEN unlocks only the new login.keyring, so the prompter stands
        // ready to open the old one at once.
        EXPECT_EXIT(start(home.path, OPEN, "Telemachus", [] { answerAfter(0); }), ended, at.nextFinds);
    }
}

TEST(KeyringDeathTest, TheGameClosesWhileTheKeyringAsksForItsPassword) {
    const test::Folder home;
    EXPECT_EXIT(start(home.path, OPEN, "Penelope"), ended, "none, then Penelope");
    EXPECT_EXIT(startAndClose(home.path), ended, "closed");
    // The login can be read and replaced again, so closing during the prompt has harmed neither
    // the keyring nor the store.
    EXPECT_EXIT(start(home.path, OPEN, "Odysseus"), ended, "Penelope, then Odysseus");
}

}  // namespace korvadia
