/*
 * Turns the payload of a notification, whose shape differs between Android and iOS, into one
 * PushNotificationData. The order of the steps matters: the world gives a first market, the "dh"
 * block may replace it, and the texts come after the channel, as this selects the fallback. The
 * comparisons at the end tell whether a login is the one that the notification is for.
 */
#include "models/push/PushNotificationData.h"

#include <charconv>

#include "core/JsonValue.h"
#include "core/Number.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/Underscore.h"
#include "server/Credentials.h"

namespace korvadia {

namespace {

// Texts for notifications that bring none themselves. The table is constexpr and so holds them
// untranslated; getAlertFromChannel translates on lookup.
constexpr std::pair<std::string_view, std::string_view> CHANNEL_TEXTS[] = {
    {"island_quest_emerged", _id("A new island quest has appeared!")},
    {"research_completed", _id("Technology researched!")},
    {"building_all_completed", _id("All construction orders completed!")},
    {"building_completed", _id("The building is complete!")},
    {"unit_completed", _id("Unit trained!")},
    {"incoming_attack", _id("You're being attacked!")},
    {"reminder", _id("Your citizens miss you!")},
    {"crm", _id("New message received!")},
    {"support_ticket_response", _id("Your support request got answered!")},
};

std::string getAlertFromChannel(std::string_view channelId) {
    for (const auto& [channel, text] : CHANNEL_TEXTS)
        if (channel == channelId) return _gettext(text);
    // An unknown channel gives an empty text, which then also serves as the fallback.
    return {};
}

std::string textUnder(Json params, std::string_view key, std::string_view otherKey) {
    return (params[key].flag() ? params[key] : params[otherKey]).text();
}

}  // namespace

// Reading stops at the first character that is no digit, so "ticket_id=123&x=1" gives 123. If no
// digit follows, or the number is too large for the type, from_chars leaves the 0 in place.
int ticketIn(std::string_view link) {
    constexpr std::string_view name = "ticket_id=";
    unsigned ticket = 0;
    if (const auto at = link.find(name); at != link.npos)
        std::from_chars(link.data() + at + name.size(), link.data() + link.size(), ticket);
    return static_cast<int>(ticket);
}

Ref<PushNotificationData> PushNotificationData::fromPushNotificationParamObject(Json params) {
    const bool isWrapped = KorvaDeviceCapabilities::isAndroid && params["data"];
    // Has to be read before the next line narrows params to "data", because "notification" lies
    // beside it.
    const Json notification = isWrapped ? params["notification"] : Json();
    if (isWrapped) params = params["data"];

    auto push = make<PushNotificationData>();
    push->world = textUnder(params, "world", "w");
    // A world "en12" gives the market "en". This must precede parseDHdata, which may set a more
    // exact one; an empty world gives an empty market.
    push->market = push->world.substr(0, 2);
    push->channelId = textUnder(params, "channel", "channel_id");
    push->notificationCategory = textUnder(params, "collapse_key", "c");
    push->parseDHdata(params["dh"]);
    push->readTexts(params, notification);
    if (push->get_isSupportToolNotification()) push->supportTicketId = ticketIn(params["link"].text());
    return push;
}

// The block comes either as an object or as a text that contains JSON. If it is missing or can't
// be parsed, the player id stays 0 and the market taken from the world remains.
void PushNotificationData::parseDHdata(Json params) {
    if (!params) return;
    JsonValue unpacked(params);
    if (params.isText()) try {
            unpacked = JsonValue::parse(params.text());
        } catch (const JsonError&) {
            return;
        }
    playerId = toInt(toLeadingInteger(unpacked["game_player_id"].text()));
    market = unpacked["game_market"].text();
    notificationId = unpacked["notification_id"].text();
}

void PushNotificationData::readTexts(Json params, Json notification) {
    const std::string fallback = getAlertFromChannel(channelId);
    const Json told = params["aps"]["alert"];
    // The alert under "aps" is either an object with a "body" or the text itself. It takes
    // precedence over the notification block, and the channel's text comes last.
    if (params["aps"])
        alert = (told["body"] ? told["body"] : told).text();
    else
        alert = notification ? notification["body"].text() : fallback;

    if (!KorvaDeviceCapabilities::isAndroid) {
        title = params["title"].text();
        info = params["info"].text();
    } else {
        title = notification ? notification["title"].text() : fallback;
        info = notification ? notification["body"].text() : fallback;
    }
}

// Leaves the world out, so that the same player in another world still matches.
bool PushNotificationData::isSamePlayerLike(const Credentials& credentials) const {
    return credentials.marketId == market && credentials.playerId == playerId;
}

bool PushNotificationData::isSamePlayerAndWorldLike(const Credentials& credentials) const {
    return isSamePlayerLike(credentials) && credentials.worldId == world;
}

}  // namespace korvadia
