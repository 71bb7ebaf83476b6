#pragma once

#include <map>
#include <string>

#include "core/Ref.h"
#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class LogErrorSignals;

// Numbers in their order; an id is the same whether it came as number or as text.
struct ByRecordId {
    using is_transparent = void;
    bool operator()(std::string_view a, std::string_view b) const {
        return a.size() == b.size() ? a < b : a.size() < b.size();
    }
};

// What BaseUpdatableModel does whatever its records are.
class RecordStore : public BaseModel, public UpdatableModel {
public:
    void initialize(Json rawData) override;  // the records alone: a list or an object of them; a broken one is skipped
    void update(Json rawUpdate) override;
    void deleteModel(Json rawDelete) override;
    void reset() override { _data.clear(); }

    int getCurrentElementNumber() const { return static_cast<int>(_data.size()); }
    Signal<>& get_updateSignal() { return _updateSignal; }

protected:
    using Data = std::map<std::string, Ref<Counted>, ByRecordId>;

    virtual Ref<Counted> parseRecord(Json rawData) = 0;
    bool store(Json rawData);  // false: it has no id, or is parsed to none
    Counted* find(std::string_view id) const;
    Counted* find(int id) const;

    Data _data;
    Signal<> _updateSignal;  // a record came, changed or went

private:
    Inject<LogErrorSignals> _logErrorSignals;
};

// Keeps the server's records of one kind by their id. Most subclasses hand their part of the initial data on:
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
