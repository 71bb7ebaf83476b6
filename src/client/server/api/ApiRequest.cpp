/*
 * Builds requests step by step, compares them and writes out their parameters. Parameters may be
 * given as an object or by position, and leave as an object with the last notification's id added.
 */
#include "server/api/ApiRequest.h"

namespace korvadia {

ApiRequest& ApiRequest::with(std::string_view parameter, const JsonValue& value) {
    _parameters.set(parameter, value);
    return *this;
}

ApiRequest& ApiRequest::toServerOf(const ApiRequest& sent) {
    isMaster = sent.isMaster;
    requestUrl = sent.requestUrl;
    queryParams = sent.queryParams;
    // Without this mark, sending would replace the copied address and key with the session's.
    return set(isAddressFixed, true);
}

ApiRequest& ApiRequest::provenBy(const ApiRequest& question, Find find) {
    // The proof is held by a shared pointer, so copies of the request, such as the one in its
    // call, use the same one.
    return safeToRepeat().set(proof, std::make_shared<Proof>(question, std::move(find)));
}

bool ApiRequest::isSameAs(const ApiRequest& other) const {
    // without the last notification's id and the code of a confirmation, which may differ
    const auto contentOf = [](const ApiRequest& request) {
        // Ids 5 and 9 both become 0. Setting also adds a missing field, so a request without a
        // code equals one with it.
        const auto parameters = request.getApiParamsAsObject().copy().set("nlreq_id", 0).set("verification_code", 0);
        return request.get_apiId() + parameters.view().write();
    };
    return contentOf(*this) == contentOf(other);
}

JsonValue ApiRequest::getApiParamsAsObject() const {
    const Json given = _parameters;
    if (given.isObject()) return _parameters;
    auto object = JsonValue::object();
    // Parameters given as a list get their positions as names.
    for (const auto& [position, value] : given.members()) object.set(position, JsonValue(value));
    return object;
}

JsonValue ApiRequest::get_apiParams() const {
    auto parameters = getApiParamsAsObject();
    if (isNotificationsToBeSuppressed) parameters.set("nl_skip", true);
    // The id is stamped at each sending, so the same request can differ here from one try to the
    // next.
    return parameters.set("nlreq_id", lastNotificationId);
}

}  // namespace korvadia
