#pragma once

#include <array>

#include "widgets/resourcebars/ResourceBar.h"

namespace korvadia {

class IResource;
class IStorageResource;

// Wood, stone and silver, one below the other. The owner sets the width. Other types throw.
class TripleResourceBar : public LayoutGroup {
public:
    TripleResourceBar();

    void set_data(const IResource& holder);
    void setValue(int value, std::string_view type) { getResourceBar(type).set_currentAmount(value); }
    void setMaxValue(int value, std::string_view type) { getResourceBar(type).set_maximumAmount(value); }
    void setOffset(int value, std::string_view type) { getResourceBar(type).set_offset(value); }
    ResourceBar& getResourceBar(std::string_view resourceType) const;
    void set_gap(int aboveFirstRow);

protected:
    template <class Bar>
    explicit TripleResourceBar(std::type_identity<Bar>);

    std::array<ResourceBar*, 3> _resourceBars;
};

class TripleStorageResourceBar : public TripleResourceBar {
public:
    // `countdownFinal`: the countdowns are set by the first data only, and run on when new amounts arrive.
    explicit TripleStorageResourceBar(bool countdownFinal = true);

    void set_data(const IStorageResource& holder);
    void allowCountdownUpdate() { _hasCountdowns = false; }  // the next data bring theirs
    void setSafeValue(int value, std::string_view type) { storageBar(type).set_safeValue(value); }
    void setTimestamp(int value, std::string_view type) { storageBar(type).set_timestamp(value); }
    void setCountdown(int value, std::string_view type) { storageBar(type).set_countdown(value); }

private:
    StorageResourceBar& storageBar(std::string_view type) const {
        return static_cast<StorageResourceBar&>(getResourceBar(type));
    }

    bool _countdownFinal, _hasCountdowns = false;
};

}  // namespace korvadia
