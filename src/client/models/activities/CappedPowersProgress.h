#pragma once

#include "server/sync/BaseUpdatableCollection.h"

namespace korvadia {

// The progress of powers whose effect grows up to a limit: "progress" of "limit".
class CappedPowersProgress : public BaseUpdatableCollection<> {
public:
    Ref<CollectionRecord> getProgressForSpecificPower(std::string_view powerType) const {
        for (CollectionRecord& record : records())
            if (record["casted_power_id"].text() == powerType) return &record;
        return nullptr;
    }

private:
    std::string_view getInitialKey() const override { return "capped_powers_progresses"; }
};

}  // namespace korvadia
