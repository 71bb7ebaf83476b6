#pragma once

#include <cstdlib>
#include <string>
#include <string_view>
#include <vector>

namespace korvadia {

// Fixed when the game is built, except for the domain.
struct Config {
    static inline const std::vector<std::string_view> ADDITIONAL_DEV_MARKETS_TO_BE_ADDED{};
    static constexpr bool DEACTIVATE_CONNECTIVITY_CHECK = true;  // every check counts as connected
    static constexpr std::string_view RAVEN_LOGGER = "store";
    static constexpr std::string_view MIN_REQUIRED_BACKEND_VERSION = "2.94.0";
    static constexpr bool IS_APP_CONSOLE_ACTIVATED = false;
    static constexpr bool IS_SENTRY_TEST_BUTTON_ACTIVE = false;
    static constexpr bool IS_PAYMENT_DEBUG_MENU_ENABLED = false;
    static constexpr bool IS_PROFILING_ENABLED = false;

    // The domain of the servers: a market's host is its id before this. The program's option `--domain` replaces it,
    // for practice servers.
    static inline std::string webDomain = KORVADIA_WEB_DOMAIN;
    // The port in `webDomain`, for all servers; 0 if it has none.
    static int get_port() {
        const auto colon = webDomain.find(':');
        return colon == webDomain.npos ? 0 : std::atoi(webDomain.c_str() + colon + 1);
    }

    static constexpr std::string_view GUEST_EMAIL_DOMAIN = "guest.korvadia.example";  // of players without an account

    // Origins, such as "https://surveys.example", to which a link in a text leads without a warning.
    static inline std::vector<std::string_view> URL_WHITELIST{};

    // Hosts to which addresses may lead by plain HTTP.
    static inline std::vector<std::string_view> PLAIN_HTTP_HOSTS{};
};

}  // namespace korvadia
