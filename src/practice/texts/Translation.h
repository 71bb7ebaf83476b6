#pragma once

#include <map>
#include <string_view>

#include "practice/Record.h"

namespace korvadia::practice {

const std::map<std::string_view, std::string_view>& germanTexts();  // by their English

// Features speak English. This puts an answer into German, but for the names that players have chosen.
void translateIntoGerman(json::value& answer);

}  // namespace korvadia::practice
