#pragma once

#include <string>

#include "core/Signal.h"

namespace korvadia {

// The market whose master server holds the player's account.
class MarketModel : public Listener {
public:
    const std::string& get_masterUrl() const { return _masterUrl; }
    void set_masterUrl(std::string masterUrl) { _masterUrl = std::move(masterUrl); }

private:
    std::string _masterUrl;
};

}  // namespace korvadia
