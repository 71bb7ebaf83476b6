#pragma once

#include <string_view>
#include <typeinfo>

namespace korvadia {

// The name of an object's exact class, such as "TownScreen". It stays valid, so an event may be named after it.
std::string_view classNameOf(const std::type_info& type);
template <class T>
std::string_view classNameOf(const T& object) {
    return classNameOf(typeid(object));
}

}  // namespace korvadia
