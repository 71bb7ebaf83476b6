#include "core/Injector.h"

#include <gmock/gmock.h>

#include <string>

namespace korvadia {
namespace {

std::string made;  // the objects in the order in which they were made

struct Granary {
    Granary() { made += "granary "; }
};
struct Anvil {
    int blows = 0;
};
struct Army;
struct Smithy {
    Smithy() { made += "smithy "; }
    void injected(Granary&) { made += "injected "; }
    void postConstruct() { made += _anvil->blows == 0 ? "ready " : "hot "; }
    Inject<Army> army;
    Inject<Anvil> _anvil;
};
struct Army {
    void postConstruct() {
        if (fails) throw std::runtime_error("no pay");
    }
    Inject<Smithy> smithy;
    Inject<Anvil> anvil;
    static inline bool fails = false;
};
struct Shrine {
    virtual ~Shrine() = default;
    virtual std::string god() const = 0;
};
struct ShrineOfAres : Granary, Shrine {
    std::string god() const override { return "Ares"; }
};
struct ShrineOfHera : Granary, Shrine {
    std::string god() const override { return "Hera"; }
};
struct Pilgrim : Counted {
    explicit Pilgrim(std::string name = "nobody") : name(std::move(name)) {}
    void postConstruct() { const Ref<Pilgrim> passing(this); }
    std::string name;
    Inject<Shrine> shrine;
    Inject<int> steps{"steps"};
};

struct InjectorTest : testing::Test {
    InjectorTest() {
        made.clear();
        Army::fails = false;
        injector.mapSingleton<Smithy>();
        injector.mapSingleton<Army>();
        injector.mapSingleton<Granary>();
        injector.mapClass<Anvil>();
        injector.mapSingletonOf<Shrine, ShrineOfAres>();
        injector.mapValue(steps, "steps");
    }
    Injector injector;
    int steps = 7;
};

TEST_F(InjectorTest, MakesSingletonsOnFirstRequestAlsoWhenTheyNeedEachOther) {
    injector.mapSingleton<Smithy>();
    EXPECT_EQ(made, "");
    auto& army = injector.get<Army>();
    EXPECT_EQ(&*army.smithy->army, &army);
    EXPECT_EQ(&*army.smithy, &injector.get<Smithy>());
    EXPECT_EQ(made, "smithy granary injected ready ");
    EXPECT_NE(&*army.anvil, &*army.smithy->_anvil);  // each field gets its own object
}

TEST_F(InjectorTest, GivesANewBindingToWhatIsMadeAfterwards) {
    const Ref<Pilgrim> first = injector.make<Pilgrim>("Ion");
    injector.mapSingletonOf<Shrine, ShrineOfHera>();
    const Ref<Pilgrim> second = injector.make<Pilgrim>();
    EXPECT_EQ(first->name + first->shrine->god() + second->name + second->shrine->god(), "IonAresnobodyHera");
    EXPECT_EQ(*second->steps, 7);
}

TEST_F(InjectorTest, MakesAndFindsClassesHeldAsData) {
    const ClassOf<Shrine> classes[] = {classOf<ShrineOfAres>, classOf<ShrineOfHera>};
    std::string gods;
    for (auto& type : classes) {
        injector.mapSingleton(type);
        EXPECT_EQ(&injector.get(type), &injector.get(type));
        gods += injector.get(type).god() + injector.make(type)->god();
    }
    EXPECT_EQ(gods, "AresAresHeraHera");
}

TEST_F(InjectorTest, NamesWhoAsksForWhatIsNotMapped) {
    struct Beggar {
        Inject<double> alms;
    };
    struct Crowd {
        Inject<Beggar> beggar;
    };
    injector.mapSingleton<Beggar>();
    for (int attempt = 0; attempt < 2; ++attempt) {
        try {
            injector.make<Crowd>();
            FAIL();
        } catch (const std::logic_error& error) {
            EXPECT_THAT(error.what(), testing::ContainsRegex("double is not mapped.*Beggar asks"));
        }
    }
    EXPECT_THROW(injector.get<int>(), std::logic_error);  // this type is only mapped with a name
    EXPECT_THROW(Crowd(), std::logic_error);
}

TEST_F(InjectorTest, StaysUsableWhenMakingFails) {
    Army::fails = true;
    EXPECT_THROW(injector.get<Army>(), std::runtime_error);
    Army::fails = false;
    EXPECT_EQ(&injector.get<Army>(), &injector.get<Army>());
    EXPECT_NE(&*injector.get<Smithy>().army, nullptr);
}

}  // namespace
}  // namespace korvadia
