#pragma once

#include <string>
#include <vector>

#include "core/Ref.h"

namespace korvadia {

// A button of the error's notice, and the answer that it sends.
struct ErrorNotificationButtonData {
    static constexpr std::string_view BUTTON_TARGET_OK = "com.dravenholt.korvadia.mvcs.model.vo.errors.ok";
    static constexpr std::string_view BUTTON_TARGET_CANCEL = "com.dravenholt.korvadia.mvcs.model.vo.errors.cancel";
    static constexpr std::string_view BUTTON_TARGET_CALLBACK = "com.dravenholt.korvadia.mvcs.model.vo.errors.callback";

    std::string labelKey;
    std::string_view target;
    bool isTextTranslated = false;

    bool operator==(const ErrorNotificationButtonData&) const = default;
};

// A failure that the player may have to see: it knows what its notice says and offers. To ask for a kind:
// `error.is<APIResultError>()`.
class AError : public Counted {
public:
    AError();

    template <class T>
    bool is() const {
        return as<T>();
    }
    template <class T>
    const T* as() const {
        return dynamic_cast<const T*>(this);
    }

    virtual std::string toString() const;
    virtual void callCallback();  // the action of a button with BUTTON_TARGET_CALLBACK

    int prio = 0;  // a notice is only replaced by one with a higher number
    std::string imageId;
    std::string headlineTextKey;  // keys of the error texts, unless translated
    std::string copytextKey;
    bool isHeadlineTextTranslated = false;
    bool isCopyTextTranslated = false;
    std::vector<ErrorNotificationButtonData> buttonData;

    bool get_navigateBack() const { return _navigateBack; }
    virtual void set_navigateBack(bool navigateBack) { _navigateBack = navigateBack; }

protected:
    AError(std::string headlineTextKey, std::string copytextKey, std::vector<ErrorNotificationButtonData> buttonData);

private:
    bool _navigateBack = false;
};

}  // namespace korvadia
