#pragma once

#include "assets/AssetManager.h"
#include "assets/TextureIdDictionary.h"
#include "core/Injector.h"
#include "messages/ErrorSignals.h"
#include "messages/LogErrorSignals.h"

namespace korvadia {

// The services that pictures need, without the rest of the game.
struct AssetServices : Injector {
    AssetServices() {
        mapSingleton<CriticalErrorSignal>();
        mapSingleton<LogErrorSignal>();
        mapSingleton<LogMessageSignal>();
        mapSingleton<LogUncaughtErrorEventSignal>();
        mapSingleton<LogErrorSignals>();
        mapSingleton<AssetManager>();
        mapSingleton<TextureIdDictionary>();
    }
};

}  // namespace korvadia
