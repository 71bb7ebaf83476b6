#pragma once

#include <set>
#include <string>

#include "core/Inject.h"
#include "core/Signal.h"

namespace korvadia {

class APIService;
class ApiRequest;
class TownModel;

// The part of a model that keeps a second tap from ordering the same again. The loading indicator can't: any answer
// may end it.
class PendingOrders : public Listener {
public:
    // Is dropped while the active town's order about this subject waits for its answer.
    void send(const std::string& subject, ApiRequest request);
    void reset() { _waiting.clear(); }

private:
    std::set<std::pair<int, std::string>> _waiting;

    Inject<APIService> _api;
    Inject<TownModel> _towns;
};

}  // namespace korvadia
