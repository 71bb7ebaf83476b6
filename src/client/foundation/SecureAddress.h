#pragma once

#include <string>
#include <string_view>

namespace korvadia {

// Whether a key may travel there: by https, or to one of Config::PLAIN_HTTP_HOSTS.
bool isSecureAddress(std::string_view url);
// By https, where it names plain HTTP or no protocol at all.
std::string withHttps(std::string_view url);

}  // namespace korvadia
