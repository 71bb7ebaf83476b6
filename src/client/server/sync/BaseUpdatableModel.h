#pragma once

#include <map>
#include <string>

#include "core/Ref.h"
#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class LogErrorSignals;

// Sorts ids, which are kept as texts, like numbers. So an id is the same whether the server sent a number or a text.
struct ByRecordId {
    using is_transparent = void;
    bool operator()(std::string_view a, std::string_view b) const {
        return a.size() == b.size() ? a < b : a.size() < b.size();
    }
};

// The part of BaseUpdatableModel that doesn't depend on the type of the records.
class RecordStore : public BaseModel, public UpdatableModel {
public:
    // takes only the records, a list or an object of them; a broken record is skipped
    void initialize(Json rawData) override;
    void update(Json rawUpdate) override;
    void deleteModel(Json rawDelete) override;
    void reset() override { _data.clear(), _told.clear(); }

    int getCurrentElementNumber() const { return static_cast<int>(_data.size()); }
    Signal<>& get_updateSignal() { return _updateSignal; }

protected:
    using Data = std::map<std::string, Ref<Counted>, ByRecordId>;

    virtual Ref<Counted> parseRecord(Json rawData) = 0;
    // False: nothing has changed. The record has no id, or `parseRecord` has made nothing of it, or it says the same as
    // before; then the old one stays.
    bool store(Json rawData);
    Counted* find(std::string_view id) const;
    Counted* find(int id) const;

    Data _data;
    Signal<> _updateSignal;  // a record was added, changed or deleted

private:
    std::map<std::string, std::uint64_t, ByRecordId> _told;  // the fingerprint of each record that the server has told
    Inject<LogErrorSignals> _logErrorSignals;
};

// Keeps the server's records of one kind by their id. Most subclasses only pick their part of the initial data:
//
//     void initialize(Json data) override { BaseUpdatableModel::initialize(data["town_buildings"]); }
template <class T>
class BaseUpdatableModel : public RecordStore {
protected:
    virtual Ref<T> parseData(Json rawData) { return T::parse(rawData); }

    Ref<T> get(int id) const { return static_cast<T*>(find(id)); }
    Ref<T> get(std::string_view id) const { return static_cast<T*>(find(id)); }

    // `for (BuildingOrder& order : records())`, by ascending id.
    class Records {
    public:
        struct Iterator {
            Data::const_iterator at;
            T& operator*() const { return static_cast<T&>(*at->second); }
            Iterator& operator++() { return ++at, *this; }
            bool operator==(const Iterator&) const = default;
        };
        explicit Records(const Data& data) : _data(data) {}
        Iterator begin() const { return {_data.begin()}; }
        Iterator end() const { return {_data.end()}; }

    private:
        const Data& _data;
    };
    Records records() const { return Records(_data); }

private:
    Ref<Counted> parseRecord(Json rawData) final { return parseData(rawData); }
};

}  // namespace korvadia
