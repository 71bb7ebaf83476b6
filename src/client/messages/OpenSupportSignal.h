#pragma once

#include <string>
#include <string_view>

#include "core/JsonValue.h"
#include "core/Signal.h"
#include "messages/NavigationObject.h"

namespace korvadia {

struct Purchase;

// What the player wants of the customer support.
class SupportTicketData : public Counted {
public:
    static constexpr std::string_view APPEAL_TYPE = "appeal", PREMIUM_TYPE = "premium", EXISTING_TYPE = "existing",
                                      NONE = "none";
    static constexpr std::string_view SUPPORT_TYPES[] = {APPEAL_TYPE, PREMIUM_TYPE, EXISTING_TYPE, NONE};

    const std::string& get_ticketType() const { return _ticketType; }
    void set_ticketType(std::string_view type);  // throws if the type is not in SUPPORT_TYPES

    // Sent with a new ticket, and not shown to the player.
    JsonValue get_additionalData() const { return _additionalData.copy().set("transaction_id", ""); }
    void appendAdditionalData(Json object);
    void extractAdditionalDataFromPurchase(const Purchase& purchase);
    void clearAdditionalData() { _additionalData = JsonValue::object(); }

    int ticketId = 0;                 // of an existing ticket; 0: a new one
    std::string title;                // of a new ticket
    Ref<NavigationChain> openedFrom;  // the way back

private:
    std::string _ticketType{APPEAL_TYPE};
    JsonValue _additionalData = JsonValue::object();
};

// Without a ticket: the portal's first page.
class OpenSupportSignal : public Signal<Ref<SupportTicketData>> {};

}  // namespace korvadia
