#pragma once

#include "practice/servers/Shape.h"

namespace korvadia::practice {

// The shapes of the records that the servers send.
const Shape* changeShape(std::string_view subject);  // null: the client doesn't know this subject
// null: a report of this type has no further contents
const Shape* rawReportShape(std::string_view type, bool hasNewEndgame);
const Shape& initialDataShape();

}  // namespace korvadia::practice
