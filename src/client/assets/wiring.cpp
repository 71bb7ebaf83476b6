/*
 * Registers the asset manager and the texture dictionary as managers with the given wiring.
 */
#include "foundation/Wiring.h"
#include "assets/AssetManager.h"
#include "assets/TextureIdDictionary.h"

namespace korvadia {

void wireAssets(Wiring& wiring) {
    wiring.manager<AssetManager>();
    wiring.manager<TextureIdDictionary>();
}

}  // namespace korvadia
