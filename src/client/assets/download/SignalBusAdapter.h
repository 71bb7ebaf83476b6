#pragma once

#include <cstdint>
#include <string>

#include "core/Signal.h"

namespace korvadia {

// What happens with the downloads.
struct SignalBusAdapter {
    Signal<> complete;                              // every listed file is in place
    Signal<std::uint32_t, std::uint32_t> progress;  // bytes received, and of the whole set
    Signal<> memoryWarning;                         // too little room on the device
    Signal<double> mobileConnection;      // so many bytes would come by a connection that is paid for by volume
    Signal<> unknownError;                // a file failed too often
    Signal<const std::string&> logError;  // for the developers
};

}  // namespace korvadia
