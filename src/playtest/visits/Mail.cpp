#include "playtest/Visit.h"

namespace korvadia {

void visitMail(Visits& visits) {
    const auto mail = [&](const std::string& name, const std::string& subject, const std::string& then = {}) {
        visits.push_back(
            {.name = name, .world = "empire", .way = "open MessageListScreen\n tap \"" + subject + "\"", .then = then});
    };
    mail("MessageScreen", "The treasury");
    mail("MessageScreen.invited", "Hektor is invited");
    mail("MessageScreen.applied", "Kyniska applies");
    mail("MessageComposeScreen.reply", "The treasury", "tap #Message.reply");
}

}  // namespace korvadia
