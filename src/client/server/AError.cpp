/*
 * Holds the text keys and buttons of an error notification, with a general internal error as the
 * default, and can name its own class.
 */
#include "server/AError.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>
#include <stdexcept>

namespace korvadia {

AError::AError() : AError("ERROR", "INTERNAL_ERROR", {{"OK", ErrorNotificationButtonData::BUTTON_TARGET_OK}}) {}

AError::AError(std::string headlineTextKey, std::string copytextKey,
               std::vector<ErrorNotificationButtonData> buttonData)
    : headlineTextKey(std::move(headlineTextKey)),
      copytextKey(std::move(copytextKey)),
      buttonData(std::move(buttonData)) {}

// Gives the class name without its namespace: "korvadia::AError" becomes "AError". The demangled
// text comes from malloc, hence std::free.
std::string AError::toString() const {
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(typeid(*this).name(), nullptr, nullptr, nullptr), &std::free);
    const std::string full = name ? name.get() : "AError";
    const auto colon = full.rfind(':');
    return colon == full.npos ? full : full.substr(colon + 1);
}

// Subclasses with a callback button must override this.
void AError::callCallback() { throw std::logic_error("This function has to be overridden"); }

}  // namespace korvadia
