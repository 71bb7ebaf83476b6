#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "core/Callable.h"
#include "core/JsonValue.h"
#include "server/api/Question.h"

namespace korvadia {

class AError;
class ApiRequest;

// What an answer says of an order: whether it was carried out, or what to ask next.
using Finding = std::variant<bool, ApiRequest>;

// One server call as a model describes it:
//
//     give(ApiRequest("ApiBuildingHide", "storeIron")
//              .with("iron_to_store", amount)
//              .onSuccess(this, &BuildingHideModel::onIronStored));
//
// Copies share their parameters.
class ApiRequest {
public:
    static constexpr std::string_view MASTER_SESSION_KEY = "ssid";
    static constexpr std::string_view GAME_SESSION_KEY = "gsid";
    static constexpr std::string_view TOWN_KEY = "town_id";

    ApiRequest(std::string_view apiClassName, std::string_view apiFunctionName)
        : _apiClassName(apiClassName), _apiFunctionName(apiFunctionName) {}

    ApiRequest& with(std::string_view parameter, const JsonValue& value);
    // All parameters at once: an object, or a list, which is sent under the names "0", "1" and so on.
    ApiRequest& withParameters(JsonValue objectOrList) { return set(_parameters, std::move(objectOrList)); }

    ApiRequest& toMaster() { return set(isMaster, true); }  // instead of the world's server
    ApiRequest& toServerOf(const ApiRequest& sent);         // with the key that it had, whatever the session is by now
    ApiRequest& withVersion(int version) { return set(apiVersion, version); }
    ApiRequest& withMethod(std::string method) { return set(requestMethod, std::move(method)); }
    ApiRequest& withoutNotifications() { return set(isNotificationsToBeSuppressed, true); }
    ApiRequest& hideSuccessToast() { return set(shouldHideSuccessToast, true); }
    ApiRequest& hideFailureToast() { return set(shouldHideFailureToast, true); }
    // For an order, which the player gives once: until it has ended, the screen takes neither taps nor keys. Its answer
    // may be all that was lost, and a second one would be paid again, be refused, or reach the town that is active by
    // then. So "Retry" sends it again only if that does no harm: see `FailedOrders`.
    ApiRequest& onlyOnce() { return ahead().set(isRepeatable, false); }
    // For what an order waits for. Nothing can be tapped meanwhile either, but "Retry" sends it again.
    ApiRequest& ahead() { return set(isPartOfOrder, true); }
    // Nobody waits for it, as for a look for news each minute. One that is lost on its way is sent until there is an
    // answer; only its caller is told of a refusal.
    ApiRequest& inBackground() { return inBackgroundOnce().set(isSentUntilAnswered, true); }
    ApiRequest& inBackgroundOnce() { return set(isInBackground, true).hideFailureToast(); }  // of no use later
    ApiRequest& inBackgroundUnlessAwaited() { return isPartOfOrder || Question::current() ? *this : inBackground(); }
    // How an order whose answer was lost shows that it was carried out. It succeeds after all then, without a result.
    // Where the news tell, they raise a figure by one or more, such as `[this] { return -_gold->get_gold(); }`: it is
    // read when the order goes out, and when they have come.
    using Figure = std::function<double()>;
    ApiRequest& provenBy(Figure risingFigure) { return set(figure, std::move(risingFigure)); }
    // Where they don't, a question is asked, and `find` takes what comes: null if that was refused. Only what is safe
    // to repeat is worth a question.
    using Find = std::function<Finding(Json answer, int sentAt)>;
    ApiRequest& provenBy(const ApiRequest& question, Find find);
    // It does little harm if it comes twice: "Retry" sends it again unless it has been proven.
    ApiRequest& safeToRepeat() { return set(isSafeToRepeat, true); }
    ApiRequest& hideIndicator() { return set(shouldHideIndicator, true); }  // the order's view shows the wait itself

    // The handler takes the result; values given here follow it.
    template <class T, class Handler, class... Bound>
    ApiRequest& onSuccess(T* listener, Handler handler, Bound... values) {
        return set(successCallback, Callable<Json>(listener, std::move(handler), std::move(values)...));
    }
    // The handler takes the error. Without it, a failure is silent.
    template <class T, class Handler, class... Bound>
    ApiRequest& onFailure(T* listener, Handler handler, Bound... values) {
        return set(failureCallback, Callable<AError&>(listener, std::move(handler), std::move(values)...));
    }

    const std::string& get_apiClassName() const { return _apiClassName; }
    const std::string& get_apiFunctionName() const { return _apiFunctionName; }
    std::string get_apiId() const { return _apiClassName + "_" + _apiFunctionName; }
    bool isSameAs(const ApiRequest& other) const;  // it asks for the same; the news that each brings along don't count
    JsonValue getApiParamsAsObject() const;
    JsonValue get_apiParams() const;  // as they are sent now, with the last notification's id

    bool isMaster = false;
    int apiVersion = 1;
    std::string requestMethod = "POST";
    bool isNotificationsToBeSuppressed = false;
    bool shouldHideSuccessToast = false;
    bool shouldHideFailureToast = false;
    bool isRepeatable = true;
    bool isPartOfOrder = false;
    bool shouldHideIndicator = false;
    bool isInBackground = false;
    bool isSentUntilAnswered = false;
    Callable<Json> successCallback;
    Callable<AError&> failureCallback;
    struct Proof;
    std::shared_ptr<const Proof> proof;
    Figure figure;
    bool isSafeToRepeat = false;
    int retryCount = 0;  // by the player, from the error's notice

    // Written when the request is sent.
    Ref<Question> question;  // that it belongs to
    bool isAddressFixed = false;
    std::string requestUrl;
    std::vector<std::pair<std::string, std::string>> queryParams;
    int townId = 0;
    int sentAt = 0;  // in seconds of the server, no later than it takes them
    int lastNotificationId = 0;
    int failedOrders = 0;  // that its news tell of
    double figureBefore = 0;

private:
    template <class Field, class Value>
    ApiRequest& set(Field& field, Value&& value) {
        field = std::forward<Value>(value);
        return *this;
    }

    std::string _apiClassName;
    std::string _apiFunctionName;
    JsonValue _parameters = JsonValue::object();
};

struct ApiRequest::Proof {
    ApiRequest question;
    Find find;
};

}  // namespace korvadia
