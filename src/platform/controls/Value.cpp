/*
 * Reads a number or a text out of a value; a value of kind NONE gives 0 or an empty text, other
 * mismatches throw.
 */
#include "controls/Value.h"

#include <stdexcept>

namespace korvadia {

double Value::number() const {
    if (_kind == NONE) return 0;
    if (_kind != NUMBER) refuse("a number");
    return _number;
}

const std::string& Value::text() const {
    if (_kind != NONE && _kind != TEXT) refuse("a text");
    return _text;
}

void Value::refuse(const char* wanted) { throw std::logic_error(std::string("The property takes ") + wanted); }

}  // namespace korvadia
