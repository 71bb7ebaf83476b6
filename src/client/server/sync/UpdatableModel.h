#pragma once

#include "core/Json.h"
#include "core/Signal.h"

namespace korvadia {

// A model that is filled when the player enters a world.
class StaticDataModel {
public:
    virtual ~StaticDataModel() = default;
    virtual void initialize(Json initialData) = 0;  // all of it: each model reads its own keys
    virtual void reset() = 0;                       // the player leaves the world
};

// A model that also follows the server's changes.
class UpdatableModel : public StaticDataModel {
public:
    virtual void update(Json record) = 0;         // a new or changed record
    virtual void deleteModel(Json deletion) = 0;  // names a record under "deleted_id"
};

// A model whose data can be asked for. One of the two signals answers.
class IForceReadable {
public:
    virtual ~IForceReadable() = default;
    virtual void read() = 0;
    virtual Signal<IForceReadable&>& get_readSuccessSignal() = 0;
    virtual Signal<IForceReadable&>& get_readFailSignal() = 0;
};

}  // namespace korvadia
