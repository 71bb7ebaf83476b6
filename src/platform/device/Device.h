#pragma once

#include <string>

#include "device/BrowserWebView.h"
#include "device/CurlHttp.h"
#include "device/DesktopFiles.h"
#include "device/EncryptedStore.h"
#include "device/ObjectStore.h"
#include "device/SdlWindow.h"
#include "device/Sleeper.h"
#include "device/Speaker.h"
#include "device/scripted/ScriptedAttribution.h"
#include "device/scripted/ScriptedPush.h"

namespace korvadia {

struct DeviceSettings {
    std::string applicationFolder = installedFolder();
    std::string storageFolder = playersFolder();
    bool usesSecretService = true;
    HttpSettings http;
    WindowSettings window;

    static std::string installedFolder();  // where the program's pictures, sounds and languages lie
    static std::string playersFolder();    // where the player's data are kept
};

// All that a desktop gives the game. While a Device lives, `current()` of each service's interface gives the service in
// here. With KORVADIA_DEVICE="ios 1125x2436 458 notch" in the environment, the desktop poses as a phone, whose store
// and push service are scripted.
struct Device {
    explicit Device(Loop& loop, const DeviceSettings& settings = {});
    ~Device();

    Loop& loop;
    Sleeper sleeper;
    DesktopFiles files;
    SecretService secretService;
    EncryptedStore secureStore;
    ObjectStore objects;
    CurlHttp http;
    SdlWindow window;
    Speaker speaker;
    BrowserWebView webView;
    ScriptedPush push;  // a desktop supports none
    ScriptedAttribution attribution;
};

}  // namespace korvadia
