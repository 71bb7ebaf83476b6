#pragma once

#include <cstdint>

#include "core/Signal.h"

namespace korvadia {

// How far the download of missing pictures is: bytes that came, and all of them.
class DownloaderProgressSignal : public Signal<std::uint32_t, std::uint32_t> {};

// Whether the loading screen shows its progress.
class ShowLoadingBarSignal : public Signal<bool> {};

}  // namespace korvadia
