#include "foundation/device/UserAgentHelper.h"

#include "device/DeviceProfile.h"
#include "foundation/device/KorvaDeviceCapabilities.h"

namespace korvadia {

namespace {

std::string secondWord(const std::string& text) {
    const auto blank = text.find(' ');
    if (blank == text.npos) return "undefined";
    const auto word = text.substr(blank + 1);
    return word.substr(0, word.find(' '));
}

}  // namespace

const std::string& UserAgentHelper::getUserAgentString() {
    static const std::string userAgent =
        DeviceProfile::current().userAgent.value_or("null") + get_customUserStringPostfix();
    return userAgent;
}

std::string UserAgentHelper::get_customUserStringPostfix() {
    const auto& device = DeviceProfile::current();
    const auto& hardware = device.hardware;
    std::string text = " KorvaApp/" + device.versionLabel.value_or("");
    if (KorvaDeviceCapabilities::isAndroid) text += "/Android";
    if (KorvaDeviceCapabilities::isIOS) {
        text += "/iOS";
        if (hardware && !hardware->sdkVersion.empty())
            text += "/" + secondWord(hardware->sdkVersion) + "/" + hardware->model;
    }
    if (device.applicationId.find("enterprise") != std::string::npos) text += "/Enterprise";
    if (KorvaDeviceCapabilities::get_isDeviceEnvironment() && hardware)
        text += "/Manufacturer/" + hardware->manufacturer + "/Model/" + hardware->model;
    return text;
}

}  // namespace korvadia
