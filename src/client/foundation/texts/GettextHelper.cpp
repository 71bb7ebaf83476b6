#include "foundation/texts/GettextHelper.h"

#include "device/Files.h"
#include "foundation/CtraceHelper.h"
#include "foundation/dates/DateUtils.h"
#include "foundation/texts/MOParser.h"
#include "foundation/texts/Underscore.h"

namespace korvadia {

namespace {

Catalog openCatalog(const std::string& locale) {
    const File file{File::Application, "lang/" + locale + "/LC_MESSAGES/lang.mo"};
    if (!Files::current().exists(file)) {
        CtraceHelper::addTrace("Error loading translation catalog");
        return {};
    }
    try {
        return MOParser::parse(Files::current().read(file));
    } catch (const std::exception&) {
        CtraceHelper::addTrace("Error parsing translation catalog");
        return {};
    }
}

}  // namespace

void GettextHelper::initializeGettext(const std::string& locale) {
    Underscore::init(openCatalog(locale));
    DateUtils::setLocale(locale);
}

}  // namespace korvadia
