#pragma once

#include <functional>
#include <optional>
#include <string>

#include "core/Callable.h"
#include "core/Inject.h"
#include "core/Number.h"
#include "core/Signal.h"
#include "models/town/Orders.h"
#include "server/time/HeartbeatModel.h"
#include "ui/dialogs/GoldSpending.h"

namespace korvadia {

class AError;
class APIService;
class ApiRequest;
class BaseModel;
class PremiumRequestCancelledSignal;
class PremiumRequestFailedSignal;
class PremiumRequestSentSignal;
class ShowDialogSignal;
class SoundSignal;
class TownModel;

// A condition for a question about an order: true while the order exists, and nobody has shortened it since the
// question. If the order is to be halved, half of the time that it had then has to be left, too.
template <class Find>
std::function<bool()> whileUnchanged(Find find, bool isHalving) {
    const auto duration = [find] {
        const auto order = find();
        return order ? difference(order->completedAtUTC, order->createdAtUTC) : -1;
    };
    const auto left = [find] {
        const auto order = find();
        const double now = HeartbeatModel::currentServerTimeMs;
        return order ? timeOf(order->createdAtUTC, order->completedAtUTC, now).secondsLeft : 0;
    };
    return [=, asked = duration(), least = isHalving ? left() / 2 : 0] {
        return asked >= 0 && duration() == asked && left() >= least;
    };
}

// Spends gold on orders, as a part of the model that keeps them.
class PremiumOrderRequests : public Listener {
public:
    explicit PremiumOrderRequests(BaseModel& model) : _model(model) {}

    struct Question {
        std::string_view key;
        std::string headline, text;
    };
    // Orders at once if it costs nothing. In a town under conquest it only shows the conquest's notice.
    void ask(const Question& question, int gold, Callable<> onConfirmed, std::function<bool()> isDue);
    // Plays `sound` after a success.
    void send(int orderId, ApiRequest request, const char* sound, Callable<> onSuccess = {});
    void abort();  // call this when the player has declined the price
    void reset() { _orderId.reset(); }

    bool isPayingFor(int orderId) const { return _orderId == orderId; }

private:
    void onFailure(AError& error);

    BaseModel& _model;
    std::optional<int> _orderId;

    Inject<APIService> _api;
    Inject<PremiumRequestCancelledSignal> _cancelled;
    Inject<PremiumRequestFailedSignal> _failed;
    Inject<PremiumRequestSentSignal> _sent;
    Inject<ShowDialogSignal> _showDialog;
    Inject<SoundSignal> _sound;
    Inject<TownModel> _towns;
};

}  // namespace korvadia
