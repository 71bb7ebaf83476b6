/*
 * Compares and rewrites web addresses purely as text, with no lookup or decoding.
 */
#include "foundation/SecureAddress.h"

#include <algorithm>

#include "core/Text.h"
#include "foundation/Config.h"

namespace korvadia {

bool isSecureAddress(std::string_view url) {
    if (url.starts_with("https://")) return true;
    constexpr std::string_view plain = "http://";
    if (!url.starts_with(plain)) return false;
    const auto server = url.substr(plain.size(), url.find('/', plain.size()) - plain.size());
    const auto host = server.substr(0, server.find(':'));
    return server.find('@') == server.npos && std::ranges::count(Config::PLAIN_HTTP_HOSTS, host) > 0;
}

std::string withHttps(std::string_view url) {
    const auto slashes = url.find('/');
    if (slashes == url.npos || !url.substr(slashes).starts_with("//"))
        return url.empty() ? "" : "https://" + std::string(url);
    const std::string protocol = lowerCase(url.substr(0, slashes));
    const bool isWeb = protocol.empty() || protocol == "http:" || protocol == "https:";
    return isWeb ? "https:" + std::string(url.substr(slashes)) : std::string(url);
}

}  // namespace korvadia
