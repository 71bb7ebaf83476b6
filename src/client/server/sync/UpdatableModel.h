#pragma once

#include "core/Json.h"
#include "core/Signal.h"

namespace korvadia {

// A model that is filled when the player enters a world.
class StaticDataModel {
public:
    virtual ~StaticDataModel() = default;
    virtual void initialize(Json initialData) = 0;  // gets all initial data and reads its own keys
    virtual void reset() = 0;                       // when the player leaves the world
};

// A model that also follows the server's changes.
class UpdatableModel : public StaticDataModel {
public:
    virtual void update(Json record) = 0;         // a new or changed record
    virtual void deleteModel(Json deletion) = 0;  // the id of the deleted record stands under "deleted_id"
};

// A model that can be told to read its data from the server. One of the two signals tells how that ended.
class IForceReadable {
public:
    virtual ~IForceReadable() = default;
    virtual void read() = 0;
    virtual Signal<IForceReadable&>& get_readSuccessSignal() = 0;
    virtual Signal<IForceReadable&>& get_readFailSignal() = 0;
};

}  // namespace korvadia
