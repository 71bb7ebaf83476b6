/*
 * Turns the key of an error text into a sentence in the player's language. The table pairs keys
 * with English texts, and the translation is made on each lookup rather than stored. A key without
 * an entry still gives a visible text and leaves a trace, so the error panel does not stay blank.
 */
#include "ui/notices/ErrorTextLookupTable.h"

#include <algorithm>

#include "foundation/CtraceHelper.h"
#include "foundation/texts/Underscore.h"

namespace korvadia {

namespace {

// Both views point at string literals, which live as long as the program, so the table owns no
// memory.
struct ErrorText {
    std::string_view key;
    std::string_view id;
};
// Keys have to be unique, as the search stops at the first match. The order of the entries has no
// other meaning.
constexpr ErrorText errorTexts[] = {
    {"INTERNAL_ERROR", _id("An internal error has occurred")},
    {"ERROR", _id("Error")},
    {"OK", _id("OK")},
    {"ERROR_WHILE_LOADING", _id("An error occurred while loading the data. Would you like to try again?")},
    {"CANCEL", _id("Cancel")},
    {"RETRY", _id("Retry")},
    {"UNEXPECTED_ERROR", _id("An unexpected error occurred")},
    {"ERROR_IS_FORWARDED_LOGGED_IN", _id("The error will be forwarded to the developers. Please log in again or change "
                                         "worlds to avoid further errors!")},
    {"ERROR_IS_FORWARDED_LOGGED_OUT", _id("The error will be forwarded to the developers.")},
    {"LOG_IN_AGAIN", _id("Log in again")},
    {"CHANGE_WORLD", _id("Change world")},
    {"RESTART", _id("Restart")},
    {"ERROR_MAP", _id("An error occurred during the transmission of the map")},
    {"NO_CONNECTION", _id("No connection could be established. Would you like to try again?")},
    {"OOPS", _id("Oops!")},
    {"YOU_HAVE_BEEN_INACTIVE",
     _id("You have either been inactive for too long or you were logged in on another device!")},
    {"CITY_CONQUERED", _id("Your city has been conquered")},
    {"YOU_WILL_BE_FORWARDED", _id("You will now be forwarded to your next city")},
    {"UPDATE_AVAILABLE", _id("Update available")},
    {"NEW_VERSION_AVAILABLE",
     _id("A new version is available for the Korvadia App. Please update the app to play on this world.")},
    {"ERROR_DEVICE_STORAGE",
     _id("Unfortunately, an error occurred while Korvadia was trying to store data on your device.")},
    {"GAME_BEING_UPDATED", _id("Game is being updated")},
    {"GAME_SERVER_BEING_UPDATED",
     _id("The game server is being updated and is not currently available. We'll be back shortly.")},
    {"VERIFICATION_REQUIRED", _id("You are overwriting an effect!")},
    {"VERIFICATION_REQUIRED_TO_OVERRIDE",
     _id("Would you like to overwrite the existing effect on this city with a stronger version of the chosen item? The "
         "remaining time of the current effect will be lost.")},
};

}  // namespace

// The key must match in full, including case: "OK" finds its entry, while "ok" is reported as
// missing and comes back as "UNTRANSLATED: ok".
std::string ErrorTextLookupTable::getTranslatedText(std::string_view textKey) {
    // No key means no text, which is not worth a warning. NotificationUI relies on the empty
    // result to hide its title.
    if (textKey.empty()) return {};
    const auto found =
        std::find_if(std::begin(errorTexts), std::end(errorTexts), [&](auto& text) { return text.key == textKey; });
    // The English text itself serves as the id for the translation, so a change of wording in the
    // table also changes what is looked up.
    if (found != std::end(errorTexts)) return _gettext(found->id);
    CtraceHelper::addTrace("WARNING! Missing lookup table entry for error text: " + std::string(textKey));
    return "UNTRANSLATED: " + std::string(textKey);
}

}  // namespace korvadia
