/*
 * Fills errors with the texts and buttons of their notice; the default is an internal error with a
 * single OK button.
 */
#include "messages/AError.h"

#include <stdexcept>

#include "core/ClassName.h"

namespace korvadia {

AError::AError() : AError("ERROR", "INTERNAL_ERROR", {{"OK", ErrorNotificationButtonData::BUTTON_TARGET_OK}}) {}

AError::AError(std::string headlineTextKey, std::string copytextKey,
               std::vector<ErrorNotificationButtonData> buttonData)
    : headlineTextKey(std::move(headlineTextKey)),
      copytextKey(std::move(copytextKey)),
      buttonData(std::move(buttonData)) {}

std::string AError::toString() const { return std::string(classNameOf(*this)); }

// A subclass that offers a button with BUTTON_TARGET_CALLBACK must override this.
void AError::callCallback() { throw std::logic_error("This function has to be overridden"); }

}  // namespace korvadia
