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

// What an answer tells about an order: whether it was carried out, or which question to ask next.
using Finding = std::variant<bool, ApiRequest>;

// One server call as a model describes it:
//
//     give(ApiRequest("ApiBuildingHide", "storeIron")
//              .with("iron_to_store", amount)
//              .onSuccess(this, &BuildingHideModel::onIronStored));
//
// Copies share their parameters: `with` changes them for all.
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
    // To the address and with the key of `sent`, even if the session has changed since.
    ApiRequest& toServerOf(const ApiRequest& sent);
    ApiRequest& withVersion(int version) { return set(apiVersion, version); }
    ApiRequest& withMethod(std::string method) { return set(requestMethod, std::move(method)); }
    ApiRequest& withoutNotifications() { return set(isNotificationsToBeSuppressed, true); }
    ApiRequest& hideSuccessToast() { return set(shouldHideSuccessToast, true); }
    ApiRequest& hideFailureToast() { return set(shouldHideFailureToast, true); }
    // For an order of the player's. Until it has ended, the screen takes neither taps nor keys. If its answer is lost,
    // the server may have carried the order out all the same. If it were sent again, the player might pay twice, the
    // server refuse it, or another town be meant. So "Retry" sends it again only if that does no harm: see
    // `FailedOrders`.
    ApiRequest& onlyOnce() { return set(kind, Kind::ORDER); }
    // For a question that must be answered before an order can go out. The screen takes no taps meanwhile either, but
    // "Retry" always sends the question again.
    ApiRequest& ahead() { return set(kind, Kind::AHEAD_OF_ORDER); }
    // For a call that nobody waits for, such as the look for news when something has ended. If the call is lost on its
    // way, it is sent again until the server answers. The player isn't told of a failure, only `onFailure` is.
    ApiRequest& inBackground() { return set(kind, Kind::BACKGROUND).hideFailureToast(); }
    // The same for a call that is of no use later: if it is lost, it isn't sent again.
    ApiRequest& inBackgroundOnce() { return set(kind, Kind::BACKGROUND_ONCE).hideFailureToast(); }
    ApiRequest& inBackgroundUnlessAwaited() { return isPartOfOrder() || Question::current() ? *this : inBackground(); }
    // `provenBy` tells how to find out whether an order was carried out although its answer was lost. If it was, the
    // order succeeds after all, without a result.
    //
    // Often the news show it: they raise a figure by one or more, such as `[this] { return -_gold->get_gold(); }`. The
    // figure is read when the order goes out, and again when the news have come.
    using Figure = std::function<double()>;
    ApiRequest& provenBy(Figure risingFigure) { return set(figure, std::move(risingFigure)); }
    // If the news don't show it, `question` is asked, and `find` judges the answer, which is null if the server refused
    // the question. Use this only for orders that are safe to repeat.
    using Find = std::function<Finding(Json answer, int sentAt)>;
    ApiRequest& provenBy(const ApiRequest& question, Find find);
    // For an order that does little harm if the server gets it twice: "Retry" sends it again, unless it is proven that
    // it was carried out.
    ApiRequest& safeToRepeat() { return set(isSafeToRepeat, true); }
    // For an order whose view shows the wait itself.
    ApiRequest& hideIndicator() { return set(shouldHideIndicator, true); }
    // For a page before the choice of a world, such as the login form. If the server is being updated, the player stays
    // there: a login by itself after the update would take the stored account, which may be another.
    ApiRequest& fromLoginForm() { return set(isFromLoginForm, true); }

    // The handler takes the call's result, and then the values that are given here.
    template <class T, class Handler, class... Bound>
    ApiRequest& onSuccess(T* listener, Handler handler, Bound... values) {
        return set(successCallback, Callable<Json>(listener, std::move(handler), std::move(values)...));
    }
    // The handler takes the error. Without a handler, the player is told only that the server has refused the call, by
    // a toast, or that he has to log in again.
    template <class T, class Handler, class... Bound>
    ApiRequest& onFailure(T* listener, Handler handler, Bound... values) {
        return set(failureCallback, Callable<AError&>(listener, std::move(handler), std::move(values)...));
    }

    const std::string& get_apiClassName() const { return _apiClassName; }
    const std::string& get_apiFunctionName() const { return _apiFunctionName; }
    std::string get_apiId() const { return _apiClassName + "_" + _apiFunctionName; }
    bool isSameAs(const ApiRequest& other) const;  // the same function with the same parameters
    JsonValue getApiParamsAsObject() const;
    JsonValue get_apiParams() const;  // as they are sent, with the last notification's id

    // Decides what the player sees while the call is under way, and what happens if it fails. The functions above that
    // set a kind explain it.
    enum class Kind { QUESTION, ORDER, AHEAD_OF_ORDER, BACKGROUND, BACKGROUND_ONCE };
    Kind kind = Kind::QUESTION;
    bool isOrder() const { return kind == Kind::ORDER; }
    bool isPartOfOrder() const { return isOrder() || kind == Kind::AHEAD_OF_ORDER; }
    bool isSentUntilAnswered() const { return kind == Kind::BACKGROUND; }
    bool isInBackground() const { return isSentUntilAnswered() || kind == Kind::BACKGROUND_ONCE; }

    bool isMaster = false;
    int apiVersion = 1;
    std::string requestMethod = "POST";
    bool isNotificationsToBeSuppressed = false;
    bool shouldHideSuccessToast = false;
    bool shouldHideFailureToast = false;
    bool shouldHideIndicator = false;
    bool isFromLoginForm = false;
    Callable<Json> successCallback;
    Callable<AError&> failureCallback;
    struct Proof;
    std::shared_ptr<const Proof> proof;
    Figure figure;
    bool isSafeToRepeat = false;
    bool mayComeTwice() const { return isSafeToRepeat && !proof && !figure; }  // a lost answer leaves no doubt
    int retryCount = 0;  // how often the player has tapped "Retry"

    // Written when the request is sent.
    Ref<Question> question;  // which this call is part of
    bool isAddressFixed = false;
    std::string requestUrl;
    std::vector<std::pair<std::string, std::string>> queryParams;
    int townId = 0;
    int sentAt = 0;  // by the server's clock, in seconds; what the server stores for this call is not older
    int lastNotificationId = 0;
    int failedOrders = 0;  // how many orders had failed by then: the news in the answer cover them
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
