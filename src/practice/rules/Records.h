#pragma once

#include "practice/servers/Shape.h"

namespace korvadia::practice {

// The records that the servers tell the client of.
const Shape* changeShape(std::string_view subject);  // null for a subject that the client does not know
const Shape* rawReportShape(std::string_view type, bool hasNewEndgame);  // null for a type that says nothing more
const Shape& initialDataShape();

}  // namespace korvadia::practice
