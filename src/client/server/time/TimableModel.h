#pragma once

#include "server/sync/BaseUpdatableModel.h"
#include "server/time/TimableController.h"

namespace korvadia {

// Keeps records that end at a known moment. When a record ends, the server is asked for news.
template <class T>
class TimableModel : public BaseUpdatableModel<T> {
public:
    void initialize(Json initialData) override {
        if (initialData.has(_initialKey)) BaseUpdatableModel<T>::initialize(initialData[_initialKey]);
    }
    void deleteModel(Json deletion) override {
        if (const auto record = this->get(deletion["deleted_id"].text())) _timables->removeTimable(*record);
        BaseUpdatableModel<T>::deleteModel(deletion);
    }

    // Figures for `ApiRequest::provenBy`. This one proves an order that adds a record for which `isSuch` is true.
    template <class Is>
    auto howMany(Is isSuch) const {
        return [=, this] {
            double count = 0;
            for (const T& record : this->records()) count += isSuch(record);
            return count;
        };
    }
    // This one proves an order that cancels, shortens or ends the record.
    auto howSoonOver(int id) const {
        return [=, this] {
            const auto record = this->get(id);
            return record ? -record->get_timestampInMs() / 1000 : 0;
        };
    }

protected:
    explicit TimableModel(std::string_view initialKey) : _initialKey(initialKey) {}

    Ref<T> parseData(Json raw) override {
        const auto record = T::parse(raw);
        _timables->addTimable(*record);
        return record;
    }
    std::vector<Ref<T>> recordsOfTown(int townId) const {
        std::vector<Ref<T>> found;
        for (T& record : this->records())
            if (record.townId == townId) found.push_back(&record);
        return found;
    }

private:
    const std::string_view _initialKey;
    Inject<TimableController> _timables;
};

}  // namespace korvadia
