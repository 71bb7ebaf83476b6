#pragma once

#include "core/TypeKey.h"

namespace korvadia {

class InjectedField {
protected:
    InjectedField(TypeKey type, const char* name);
    InjectedField(const InjectedField&) = delete;
    ~InjectedField() {
        if (_destroy) _destroy(_object);
    }
    void* _object = nullptr;

private:
    friend class Injector;
    void (*_destroy)(void*) = nullptr;  // set for an object that was made for this field alone: the field deletes it
};

// A field that the injector fills: `Inject<TownModel> _towns;` needs only a forward declaration of its type.
template <class T>
class Inject : InjectedField {
public:
    explicit Inject(const char* name = "") : InjectedField(typeKey<T>(), name) {}
    T* operator->() const { return static_cast<T*>(_object); }
    T& operator*() const { return *static_cast<T*>(_object); }
};

}  // namespace korvadia
