/*
 * Checks the type of a support ticket and gathers the additional data to send with it, from JSON
 * objects or a purchase.
 */
#include "messages/OpenSupportSignal.h"

#include <algorithm>
#include <stdexcept>

#include "device/PaymentExtension.h"

namespace korvadia {

void SupportTicketData::set_ticketType(std::string_view type) {
    // Checked before the assignment, so a refused type leaves the old one in place.
    if (std::ranges::count(SUPPORT_TYPES, type) == 0)
        throw std::invalid_argument("Attempted to set SupportTicketData.ticketType to invalid value : " +
                                    std::string(type));
    _ticketType = type;
}

void SupportTicketData::appendAdditionalData(Json object) {
    // Members join what was gathered before; only clearAdditionalData() starts over.
    for (const auto& [key, value] : object.members()) _additionalData.set(key, JsonValue(value));
}

void SupportTicketData::extractAdditionalDataFromPurchase(const Purchase& purchase) {
    _additionalData.set("productId", purchase.productId)
        .set("sessionId", purchase.sessionId)
        .set("token", purchase.token);
}

}  // namespace korvadia
