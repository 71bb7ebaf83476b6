#include "core/Injector.h"

#include <map>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

namespace korvadia {

namespace {

// The fields of the object that is being constructed.
thread_local std::vector<InjectedField*>* collected = nullptr;

}  // namespace

struct Injector::Rules {
    struct Rule {
        const Maker* maker = nullptr;
        void* instance = nullptr;
    };
    std::map<std::pair<TypeKey, std::string>, Rule> all;
    std::vector<std::pair<const Maker*, void*>> owned;
};

InjectedField::InjectedField(TypeKey type, const char* name) : _type(type), _name(name) {
    if (!collected) throw std::logic_error("An object with Inject fields is made by the injector only");
    collected->push_back(this);
}

Injector::Injector() : _rules(std::make_unique<Rules>()) {}

Injector::~Injector() {
    for (; !_rules->owned.empty(); _rules->owned.pop_back()) {
        const auto [maker, object] = _rules->owned.back();
        maker->destroy(object);
    }
}

void Injector::map(TypeKey type, const Maker& maker) { _rules->all[{type, ""}] = {&maker, nullptr}; }
void Injector::map(TypeKey type, const char* name, void* value) { _rules->all[{type, name}] = {nullptr, value}; }

void* Injector::resolve(TypeKey type, const char* name) {
    const auto found = _rules->all.find({type, name});
    if (found == _rules->all.end()) throw std::logic_error("Nothing is mapped for " + std::string(type->name));
    auto& rule = found->second;
    if (!rule.instance) _rules->owned.push_back({rule.maker, make(*rule.maker, &rule.instance)});
    return rule.instance;
}

// `early` learns of the object before its fields are filled: two singletons may need each other.
void* Injector::make(const Maker& maker, void** early) {
    std::vector<InjectedField*> fields;
    auto* const outer = std::exchange(collected, &fields);
    void* object = nullptr;
    try {
        object = maker.construct();
        collected = outer;
        if (early) *early = object;
        for (auto* field : fields) field->_object = resolve(field->_type, field->_name);
        maker.ready(object);
    } catch (...) {
        collected = outer;
        if (early) *early = nullptr;  // a half-made object is nobody's answer
        if (object) maker.destroy(object);
        throw;
    }
    return object;
}

}  // namespace korvadia
