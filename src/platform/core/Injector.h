#pragma once

#include <memory>
#include <type_traits>

#include "core/Inject.h"
#include "core/Ref.h"

namespace korvadia {

class Injector;

// What the injector knows of a class: how to ready an object once its fields are filled, and how to let go of it.
struct Maker {
    TypeKey type;
    void (*ready)(Injector&, void*);
    void (*destroy)(void*);
};
using Construct = void* (*)(void* context);

template <class T, class As = T>
struct MakerOf;

// A class held as data: `const ClassOf<Model> all[] = {classOf<TownModel>, classOf<GodsModel>};`
template <class Base>
struct ClassOf {
    const Maker* maker;
    Construct construct;
    Base* (*from)(void*);
};
template <class T>
struct ClassName {
    template <class Base>
    constexpr operator ClassOf<Base>() const {
        static_assert(std::is_base_of_v<Counted, Base> == std::is_base_of_v<Counted, T>);
        return {&MakerOf<T>::maker, MakerOf<T>::construct,
                [](void* object) -> Base* { return static_cast<T*>(object); }};
    }
};
template <class T>
inline constexpr ClassName<T> classOf;

// An object for the fields of one new object only.
struct Offer {
    TypeKey type = nullptr;
    void* object = nullptr;
};

// Makes the application's long-lived objects on first request and fills their Inject fields. Then it calls, where the
// class has them, `injected(…)` with the objects that it takes by reference, and `postConstruct()`.
class Injector {
public:
    Injector();
    ~Injector();

    // One object for all, made on first request. If a type is mapped again, fields that are filled already keep the old
    // object.
    template <class T>
    void mapSingleton() {
        mapSingletonOf<T, T>();
    }
    template <class Interface, class T>
    void mapSingletonOf() {
        map(typeKey<Interface>(), MakerOf<T, Interface>::maker, MakerOf<T, Interface>::construct, false);
    }
    template <class Base>
    void mapSingleton(ClassOf<Base> type) {
        map(type.maker->type, *type.maker, type.construct, false);
    }
    // A new object for each field that asks for one. The field owns it.
    template <class T>
    void mapClass() {
        map(typeKey<T>(), MakerOf<T>::maker, MakerOf<T>::construct, true);
    }
    template <class T>
    void mapValue(T& value, const char* name = "") {
        mapValue(typeKey<T>(), name, &value);
    }
    // An object that exists already and from now on belongs to the injector.
    template <class T>
    void mapOwned(T* object, const char* name = "") {
        own(MakerOf<T>::maker, MakerOf<T>::keep(object));
        mapValue(*object, name);
    }
    template <class T>
    bool isMapped() const {
        return isMapped(typeKey<T>());
    }

    template <class T>
    T& get(const char* name = "") {
        return *static_cast<T*>(get(typeKey<T>(), name));
    }
    template <class Base>
    Base& get(ClassOf<Base> type) {
        return *type.from(get(type.maker->type, ""));
    }

    // A new object that belongs to the caller: a Ref if its class is counted. The class needs no mapping.
    template <class T, class... Values>
    auto make(Values&&... values) {
        const auto construct = [&]() -> T* { return new T(static_cast<Values&&>(values)...); };
        const auto call = [](void* context) {
            return MakerOf<T>::keep((*static_cast<decltype(construct)*>(context))());
        };
        return give<T>(
            static_cast<T*>(make(MakerOf<T>::maker, call, const_cast<void*>(static_cast<const void*>(&construct)))));
    }
    template <class Base>
    auto make(ClassOf<Base> type, Offer offer = {}) {
        return give<Base>(type.from(make(*type.maker, type.construct, nullptr, offer)));
    }

private:
    template <class T>
    static auto give(T* object) {
        if constexpr (std::is_base_of_v<Counted, T>) {
            const Ref<T> owner(object);
            object->release();  // MakerOf::keep has held it
            return owner;
        } else {
            return std::unique_ptr<T>(object);
        }
    }

    struct Rule;
    struct Rules;
    friend class InjectedField;

    void map(TypeKey type, const Maker& maker, Construct construct, bool perField);
    void mapValue(TypeKey type, const char* name, void* value);
    void own(const Maker& maker, void* object);
    bool isMapped(TypeKey type) const;
    void* get(TypeKey type, const char* name);
    void* make(const Maker& maker, Construct construct, void* context, Offer offer = {}, Rule* rule = nullptr);
    Rule& find(TypeKey type, const char* name);
    void* single(Rule& rule);
    void fill(InjectedField& field, TypeKey type, const char* name);

    std::unique_ptr<Rules> _rules;
};

// If `injected` or `postConstruct` were private, the injector would pass over it silently; HookProbe makes that a
// compile error.
struct HookNames {
    void injected();
    void postConstruct();
};
template <class T>
struct HookProbe : T, HookNames {};

template <class T, class As>
struct MakerOf {
    static void* construct(void*) { return keep(new T); }
    static void* keep(T* object) {
        if constexpr (std::is_base_of_v<Counted, T>) object->hold();
        return static_cast<As*>(object);
    }
    static void ready(Injector& injector, void* object) {
        T& made = typed(object);
        if constexpr (requires { &T::injected; })
            callInjected(injector, made, &T::injected);
        else
            static_assert(std::is_final_v<T> || requires { &HookProbe<T>::injected; }, "injected() must be public");
        if constexpr (requires { made.postConstruct(); })
            made.postConstruct();
        else
            static_assert(
                std::is_final_v<T> || requires { &HookProbe<T>::postConstruct; }, "postConstruct() must be public");
    }
    static void destroy(void* object) {
        if constexpr (std::is_base_of_v<Counted, T>)
            typed(object).release();
        else
            delete &typed(object);
    }
    static constexpr Maker maker{typeKey<As>(), ready, destroy};

private:
    static T& typed(void* object) { return *static_cast<T*>(static_cast<As*>(object)); }
    template <class Owner, class... Needed>
    static void callInjected(Injector& injector, T& object, void (Owner::*hook)(Needed&...)) {
        (object.*hook)(injector.get<Needed>()...);
    }
};

}  // namespace korvadia
