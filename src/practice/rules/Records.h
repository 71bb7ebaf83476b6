#pragma once

#include <functional>

#include "practice/servers/Shape.h"

namespace korvadia::practice {

// The shapes of the records that the servers send.
const Shape* changeShape(std::string_view subject);  // null: the client doesn't know this subject
// null: a report of this type has no further contents
const Shape* rawReportShape(std::string_view type, bool hasNewEndgame);
const Shape& initialDataShape();
// Calls `take` for each of the initial data's records whose changes are sent, too.
void eachRecord(const Record& initialData, const std::function<void(const char* subject, const Record&)>& take);

}  // namespace korvadia::practice
