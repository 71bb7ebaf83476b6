/*
 * Makes objects by rule and fills their Inject fields. While an object is constructed, its fields
 * report themselves to the `Rules` that the thread-local `constructing` points to; `make` then
 * fills them one by one, which may make further objects in the same way, and calls the hooks last.
 * Singletons stay in their rule and are destroyed with the injector, while an object made for one
 * field belongs to that field.
 */
#include "core/Injector.h"

#include <map>
#include <stdexcept>
#include <string>
#include <unordered_map>
#include <vector>

namespace korvadia {

// A mapped value has only an `instance`; the other rules have a maker and, for a singleton, get
// their instance on first request.
struct Injector::Rule {
    const Maker* maker = nullptr;
    Construct construct = nullptr;
    bool perField = false;
    void* instance = nullptr;
    bool isBeingMade = false;
    bool wasSharedEarly = false;  // an object that this one needs has already got a pointer to it
};

struct Injector::Rules {
    struct Field {
        InjectedField* field;
        TypeKey type;
        const char* name;
    };
    static thread_local Rules* constructing;

    std::unordered_map<TypeKey, Rule> unnamed;
    std::map<std::pair<TypeKey, std::string>, Rule> named;
    std::vector<std::pair<const Maker*, void*>> owned;
    std::vector<Field> fields;  // of the objects that are being made, the latest last
    TypeKey owner = nullptr;    // whose fields are being filled
};

thread_local Injector::Rules* Injector::Rules::constructing = nullptr;

InjectedField::InjectedField(TypeKey type, const char* name) {
    if (!Injector::Rules::constructing)
        throw std::logic_error("An object with Inject fields is made by the injector only");
    Injector::Rules::constructing->fields.push_back({this, type, name});
}

Injector::Injector() : _rules(std::make_unique<Rules>()) { mapValue(*this); }

Injector::~Injector() {
    // The latest goes first. A singleton is owned only after its fields are filled, so what it
    // needed was owned before it and outlives it, except where two need each other.
    for (auto& owned = _rules->owned; !owned.empty();) {
        const auto [maker, object] = owned.back();
        owned.pop_back();
        maker->destroy(object);
    }
}

void Injector::map(TypeKey type, const Maker& maker, Construct construct, bool perField) {
    auto& rule = _rules->unnamed[type];
    // Mapping the same class again keeps the rule and its instance, so there is no second
    // singleton.
    if (rule.maker == &maker && rule.perField == perField) return;
    // An earlier instance is forgotten here but stays in `owned`, since filled fields may still
    // point to it.
    rule = {&maker, construct, perField};
}

void Injector::mapValue(TypeKey type, const char* name, void* value) {
    auto& rule = *name ? _rules->named[{type, name}] : _rules->unnamed[type];
    rule = {};
    rule.instance = value;
}

void Injector::own(const Maker& maker, void* object) { _rules->owned.push_back({&maker, object}); }
bool Injector::isMapped(TypeKey type) const { return _rules->unnamed.count(type) > 0; }

// The reference stays valid while more types are mapped, because neither map moves its elements.
// `single` and `make` hold on to it while other objects are made.
Injector::Rule& Injector::find(TypeKey type, const char* name) {
    if (*name) {
        if (const auto found = _rules->named.find({type, name}); found != _rules->named.end()) return found->second;
    } else if (const auto found = _rules->unnamed.find(type); found != _rules->unnamed.end()) {
        return found->second;
    }
    std::string what(type->name);
    if (*name) what += " \"" + std::string(name) + '"';
    what += " is not mapped";
    if (_rules->owner) what += "; " + std::string(_rules->owner->name) + " asks for it";
    throw std::logic_error(what);
}

void* Injector::single(Rule& rule) {
    // A request during the making comes from an object that this one needs. If A needs B and B
    // needs A, B gets the pointer to A before A is ready.
    if (rule.isBeingMade) rule.wasSharedEarly = true;
    if (rule.instance) return rule.instance;
    const Maker* const maker = rule.maker;
    void* const object = make(*maker, rule.construct, nullptr, {}, &rule);
    own(*maker, object);
    return object;
}

void* Injector::get(TypeKey type, const char* name) {
    Rule& rule = find(type, name);
    // Nobody would own the new object if it were handed out here.
    if (rule.perField) throw std::logic_error(std::string(type->name) + " is made for each field anew");
    return single(rule);
}

void Injector::fill(InjectedField& field, TypeKey type, const char* name) {
    Rule& rule = find(type, name);
    if (!rule.perField) {
        field._object = single(rule);
        return;
    }
    field._object = make(*rule.maker, rule.construct, nullptr);
    field._destroy = rule.maker->destroy;
}

// The rule learns of its object before the fields are filled: two singletons may need each other.
void* Injector::make(const Maker& maker, Construct construct, void* context, Offer offer, Rule* rule) {
    Rules& rules = *_rules;
    // Makes nest, so each one puts back the outer state and drops its own fields from the shared
    // list, also when something throws.
    struct Scope {
        Rules& rules;
        Rules* const outer = std::exchange(Rules::constructing, &rules);
        const TypeKey outerOwner = rules.owner;
        const std::size_t first = rules.fields.size();
        ~Scope() {
            Rules::constructing = outer;
            rules.owner = outerOwner;
            rules.fields.resize(first);
        }
    } scope{rules};

    void* const object = construct(context);
    // The object's list of fields is complete now. Objects that `fill` or the hooks request record
    // theirs in a Scope of their own.
    Rules::constructing = scope.outer;
    rules.owner = maker.type;
    if (rule) {
        rule->instance = object;
        rule->isBeingMade = true;
    }
    try {
        // `end` is fixed beforehand, because nested makes append behind it for a while. The entry
        // is copied, as their appending may move the vector.
        for (std::size_t i = scope.first, end = rules.fields.size(); i < end; ++i) {
            const auto [field, type, name] = rules.fields[i];
            if (type == offer.type)
                field->_object = offer.object;
            else
                fill(*field, type, name);
        }
        maker.ready(*this, object);
    } catch (...) {
        const bool isShared = rule && rule->wasSharedEarly;
        // The rule goes back to its state before the request, so that a later one tries again,
        // unless a hook has mapped the type to something else meanwhile.
        if (rule && rule->instance == object) *rule = {rule->maker, rule->construct};
        if (isShared)
            own(maker, object);  // another object holds a pointer to it, so the injector keeps it alive
        else
            maker.destroy(object);
        throw;
    }
    if (rule) rule->isBeingMade = false;
    return object;
}

}  // namespace korvadia
