/*
 * Starts a client against practice servers that share its loop, all inside the test's process. The
 * constructor wires the features, lets the start settle and then completes the startup; the
 * destructor fails the test if the servers have complaints. Tests move the clock with pass() or
 * until(), and read from `navigation` where the client wanted to go.
 */
#pragma once

#include <gmock/gmock.h>

#include "core/Context.h"
#include "core/Loop.h"
#include "device/CurlHttp.h"
#include "device/Sleeper.h"
#include "foundation/Config.h"
#include "foundation/texts/LocaleHelper.h"
#include "messages/NavigationObject.h"
#include "models/account/LoginFlow.h"
#include "practice/servers/Servers.h"
#include "server/api/NetworkConnectivityModel.h"
#include "shell/Features.h"
#include "support/MemoryStore.h"
#include "support/PlayerFiles.h"

namespace korvadia {

// The whole client without its screens, and the practice servers. Time only passes when the test says so.
class PracticePlayer : public testing::Test {
protected:
    // In milliseconds, as the loop counts them.
    static constexpr std::int64_t START = 1'700'000'000'000;

    struct Navigation : Listener {
        void onNavigate(const Ref<INavigationObject>& target) {
            places.push_back(target->get_viewstateId());
            last = target;
        }
        std::vector<std::string> places;
        Ref<INavigationObject> last;
    };

    // The members are built in the order of their declaration, so `loop` already exists when
    // inThisTime() runs for `servers`, and `servers` when `http` asks for its certificate.
    explicit PracticePlayer(practice::Options options = {}) : servers(inThisTime(std::move(options))) {
        Config::webDomain = servers.address();
        LocaleHelper::set_lastLocaleMarket("de");
        wireFeatures(context);
        get<NavigationSignal>().add(&navigation, &Navigation::onNavigate);
        get<NetworkConnectivityModel>().initialize({}, true);
        settle();  // the start of the game also waits for the connection
        context.completeStartup();
    }
    ~PracticePlayer() override { EXPECT_THAT(servers.complaints(), testing::IsEmpty()); }

    template <class T>
    T& get() {
        return context.injector.get<T>();
    }
    void pass(double seconds) { loop.advance(seconds * 1000); }
    void settle() { loop.settle(); }
    // Lets time pass until the condition is true, half a minute at most.
    template <class Condition>
    bool until(Condition isSo) {
        settle();
        // At most 300 steps of 0.1 seconds make 30 seconds. The condition is checked before each
        // step, so one that already holds costs no time.
        for (int i = 0; i < 300 && !isSo(); ++i) pass(0.1);
        return static_cast<bool>(isSo());
    }

private:
    // Sets the clock before the servers are built, so that they start at START, and hands them the
    // test's loop.
    practice::Options inThisTime(practice::Options options) {
        loop.drive(START);
        options.loop = &loop;
        return options;
    }

protected:
    Loop loop;
    practice::Servers servers;
    Sleeper sleeper{loop};
    CurlHttp http{loop, sleeper, {.trustedCertificate = servers.certificate()}};
    PlayerFiles files;
    MemoryStore store;
    Context context;
    Navigation navigation;
};

}  // namespace korvadia
