#pragma once

#include <string>
#include <string_view>

namespace korvadia {

// Whether keys and passwords may travel to this address: only by https, or to one of Config::PLAIN_HTTP_HOSTS.
bool isSecureAddress(std::string_view url);
// The address with https in place of plain HTTP or of no protocol.
std::string withHttps(std::string_view url);

}  // namespace korvadia
