#pragma once

#include <memory>

#include "core/TypeKey.h"

namespace korvadia {

class InjectedField {
protected:
    InjectedField(TypeKey type, const char* name);
    InjectedField(const InjectedField&) = delete;
    void* _object = nullptr;

private:
    friend class Injector;
    TypeKey _type;
    const char* _name;
};

// A field that the injector fills: `Inject<TownModel> _towns;` needs only a forward declaration of its type.
template <class T>
class Inject : InjectedField {
public:
    explicit Inject(const char* name = "") : InjectedField(typeKey<T>(), name) {}
    T* operator->() const { return static_cast<T*>(_object); }
    T& operator*() const { return *static_cast<T*>(_object); }
};

// Makes the application's long-lived objects on first request and fills their Inject fields.
class Injector {
public:
    Injector();
    ~Injector();

    template <class T>
    void mapSingleton() {
        map(typeKey<T>(), maker<T, T>);
    }
    template <class Interface, class T>
    void mapSingletonOf() {
        map(typeKey<Interface>(), maker<Interface, T>);
    }
    template <class T>
    void mapValue(T& value, const char* name = "") {
        map(typeKey<T>(), name, &value);
    }

    template <class T>
    T& get(const char* name = "") {
        return *static_cast<T*>(resolve(typeKey<T>(), name));
    }
    // A new object with its fields filled, which belongs to the caller.
    template <class T>
    std::unique_ptr<T> make() {
        return std::unique_ptr<T>(static_cast<T*>(make(maker<T, T>)));
    }

private:
    struct Maker {
        void* (*construct)();
        void (*ready)(void*);
        void (*destroy)(void*);
    };
    template <class Interface, class T>
    static constexpr Maker maker{[]() -> void* { return static_cast<Interface*>(new T); },
                                 [](void* object) {
                                     auto* const made = static_cast<T*>(static_cast<Interface*>(object));
                                     if constexpr (requires { made->postConstruct(); }) made->postConstruct();
                                 },
                                 [](void* object) { delete static_cast<T*>(static_cast<Interface*>(object)); }};

    void map(TypeKey type, const Maker& maker);
    void map(TypeKey type, const char* name, void* value);
    void* resolve(TypeKey type, const char* name);
    void* make(const Maker& maker, void** early = nullptr);

    struct Rules;
    std::unique_ptr<Rules> _rules;
};

}  // namespace korvadia
