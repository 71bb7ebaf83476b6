#include "server/errors/ErrorManager.h"

#include "client/server/PlayedServers.h"
#include "device/WebView.h"
#include "device/scripted/ScriptedWebView.h"
#include "foundation/ResetManager.h"
#include "messages/ErrorSignals.h"
#include "server/Session.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

using ErrorButton = ErrorNotificationButtonData;

class ErrorManagerTest : public PlayedServers {
protected:
    struct Display : ErrorDisplay {
        void show(const AError& error) override { shown = error.toString(); }
        void close() override { shown.clear(); }
        std::string shown;
    };
    struct Hearer : Ear {
        void hearLogout() { told.push_back("leave the world"); }
        void hearTown(Ref<TownVo> town) { told.push_back("town " + std::to_string(town->id)); }
        void hearNavigation(Ref<INavigationObject> target) { told.push_back(target->get_viewstateId()); }
        void retry() { told.push_back("again"); }
    };
    ErrorManagerTest() {
        get<ErrorManager>().ini(display, webView);
        get<WorldLogoutSignal>().add(&hearer, &Hearer::hearLogout);
        get<ReLoginSignal>().add(&hearer, &Hearer::hearReLogin);
        get<ChangeActiveTownSignal>().add(&hearer, &Hearer::hearTown);
        get<NavigationSignal>().add(&hearer, &Hearer::hearNavigation);
    }
    void raise(Ref<AError> error) { get<ErrorSignal>().dispatch(error); }
    std::vector<std::string> press(std::string_view target) {
        get<ErrorNotificationRespondSignal>().dispatch(target);
        EXPECT_EQ(display.shown, "");
        return std::exchange(hearer.told, {});
    }

    Display display;
    ScriptedWebView webView;
    Hearer hearer;
};

TEST_F(ErrorManagerTest, DoesWhatTheButtonsPromise) {
    const Callable<> retry(&hearer, &Hearer::retry);
    auto result = make<APIResultError>("No");
    result->set_navigateBack(true);
    const struct {
        Ref<AError> error;
        std::string_view button;
        std::vector<std::string> done;
    } cases[] = {
        {make<AError>(), ErrorButton::BUTTON_TARGET_OK, {}},
        {result, ErrorButton::BUTTON_TARGET_OK, {"de.dravenholt.korvadia.view.back"}},
        {result, ErrorButton::BUTTON_TARGET_CANCEL, {}},
        {make<ReloginUserError>(), ErrorButton::BUTTON_TARGET_OK, {"log in again"}},
        {make<SwitchTownError>(7), ErrorButton::BUTTON_TARGET_OK, {"town 7"}},
        {make<SwitchTownError>(0), ErrorButton::BUTTON_TARGET_OK, {"log in again"}},
        {make<CaughtErrorWhileLoggedIn>("x"), ErrorButton::BUTTON_TARGET_OK, {"log in again"}},
        {make<CaughtErrorWhileLoggedIn>("x"), ErrorButton::BUTTON_TARGET_CANCEL, {"leave the world"}},
        {make<CaughtErrorWhileLoggedOut>("x"), ErrorButton::BUTTON_TARGET_CANCEL, {"leave the world"}},
        {make<LoadRemoteMapDataError>(retry), ErrorButton::BUTTON_TARGET_CANCEL, {"leave the world"}},
        {make<LoadRemoteMapDataError>(retry), ErrorButton::BUTTON_TARGET_CALLBACK, {"again"}},
        {make<NetworkError>(retry), ErrorButton::BUTTON_TARGET_CALLBACK, {"again"}},
    };
    for (const auto& [error, button, done] : cases) {
        raise(error);
        EXPECT_EQ(display.shown, error->toString());
        EXPECT_EQ(press(button), done) << error->toString() << " " << button;
    }
}

TEST_F(ErrorManagerTest, ShowsTheMostImportantError) {
    raise(make<NetworkError>(Callable<>()));
    raise(make<ServerMaintenanceError>());
    EXPECT_EQ(display.shown, "NetworkError");
    raise(make<ReloginUserError>());
    raise(make<ReloginUserError>());
    EXPECT_EQ(display.shown, "ReloginUserError");
    EXPECT_THAT(press(ErrorButton::BUTTON_TARGET_OK), ElementsAre("log in again"));
    EXPECT_THAT(press(ErrorButton::BUTTON_TARGET_OK), IsEmpty());
}

TEST_F(ErrorManagerTest, AWorldsNoticeGoesWithThatWorld) {
    raise(make<ServerMaintenanceError>());
    get<ResetManager>().executeWorldLogoutReset();
    EXPECT_EQ(display.shown, "");
    raise(make<NetworkError>(Callable<>()));
    EXPECT_EQ(display.shown, "NetworkError");
}

TEST_F(ErrorManagerTest, SendsAFailedCallOnceMoreAndReportsTheSecondFailure) {
    struct Model : BaseModel {
        void look() {
            apiService->doApiCall(
                ApiRequest("ApiTown", "look").with("id", 3).onFailure(this, &Model::onApiRequestFail));
        }
    };
    const auto model = context.injector.make<Model>();
    model->look();
    const std::string url = http.request().url;
    answer("", 0);
    press(ErrorButton::BUTTON_TARGET_OK);
    EXPECT_EQ(http.request().url, url);
    EXPECT_THAT(http.request().body, testing::HasSubstr("%22id%22%3A3"));
    answer("", 0);
    EXPECT_EQ(display.shown, "APIError");
    loop.advance(1000);
    EXPECT_THAT(http.request().body, testing::HasSubstr("An%20ApiCall%20retry%20failed"));
}

struct Seller : BaseModel {
    void sell() { give(ApiRequest("ApiTown", "sell")); }
};

TEST_F(ErrorManagerTest, AnOrderThatHasSurelyNotArrivedGoesOutAtOnceAndCountsAsRefusedAfterCancel) {
    const auto model = context.injector.make<Seller>();
    int timesRead = 0;
    get<ReadAgainSignal>().add(&hearer, [&] { ++timesRead; });
    for (HttpResponse failure : {HttpResponse{.status = 400}, HttpResponse{.mayHaveArrived = false}}) {
        model->sell();
        http.answer(failure);
        press(ErrorButton::BUTTON_TARGET_OK);
        ASSERT_THAT(http.open, testing::SizeIs(1));
        EXPECT_THAT(http.request().body, testing::HasSubstr("sell"));
        http.answer(failure);
        press(ErrorButton::BUTTON_TARGET_CANCEL);
        EXPECT_THAT(http.request().body, testing::HasSubstr("mobileDummyFetch"));
        answer(R"({"status":"ok"})");
        EXPECT_EQ(std::exchange(timesRead, 0), 1);
    }
}

TEST_F(ErrorManagerTest, RetryMeansTheOrderWhateverElseWasLostWithIt) {
    struct Model : Seller {
        void look() { apiService->doApiCall(ApiRequest("ApiTown", "look").onFailure(this, &Model::onApiRequestFail)); }
    };
    const auto model = context.injector.make<Model>();
    model->look();
    model->sell();
    http.answer({.mayHaveArrived = false});
    http.answer({.mayHaveArrived = false});
    press(ErrorButton::BUTTON_TARGET_OK);
    EXPECT_THAT(http.request().body, testing::HasSubstr("sell"));
}

TEST_F(ErrorManagerTest, AConfirmationOutweighsALostQuestionSoThatItsButtonMeansTheOrder) {
    const auto model = context.injector.make<Seller>();
    raise(make<APIError>(ApiRequest("ApiTown", "look")));
    model->sell();
    answer(R"({"status":"verification_required","error_message":"{\"code\":\"override\"}"})");
    press(ErrorButton::BUTTON_TARGET_OK);
    EXPECT_THAT(http.request().body, testing::HasSubstr("override"));
}

TEST_F(ErrorManagerTest, AnOrderThatALogoutOvertakesIsInDoubtUnlessItMayComeTwice) {
    struct Model : BaseModel {
        void give(bool mayComeTwice) {
            ApiRequest order("ApiTown", "sell");
            if (mayComeTwice) order.safeToRepeat();
            BaseModel::give(order);
        }
    };
    const auto model = context.injector.make<Model>();
    const auto leave = [&] {
        get<ResetManager>().executeWorldLogoutReset();
        return takeTold();
    };
    model->give(true);
    EXPECT_THAT(leave(), IsEmpty());
    model->give(false);
    EXPECT_THAT(leave(), ElementsAre(testing::HasSubstr("may have been carried out")));
    model->give(false);
    answer(R"({"status":"ok"})");
    EXPECT_THAT(leave(), IsEmpty());
}

// The server wants a confirmation, so the first order was sent with a code, and its repetition without.
TEST_F(ErrorManagerTest, TheSameOrderIsNotGivenTwiceUnlessItIsForAnotherTown) {
    const auto model = context.injector.make<Seller>();
    for (const int town : {1, 2}) {
        get<Session>().activeTownId = 1;
        model->sell();
        answer(R"({"status":"verification_required","error_message":"{\"code\":\"override\"}"})");
        press(ErrorButton::BUTTON_TARGET_OK);
        for (int lost = 0; lost < 2; ++lost) {  // the order's answer is lost, and so are the news
            answer("", 0);
            press(ErrorButton::BUTTON_TARGET_CANCEL);
        }
        get<Session>().activeTownId = town;
        model->sell();
        EXPECT_THAT(http.request().body, testing::HasSubstr("mobileDummyFetch"));
        answer(R"({"status":"ok"})");
        EXPECT_THAT(http.open, testing::SizeIs(town - 1));
    }
}

TEST_F(ErrorManagerTest, AfterAnOrdersLostAnswerScreensReadAgainWhicheverButtonClosesWhicheverNotice) {
    const auto model = context.injector.make<Seller>();
    int timesRead = 0;
    get<ReadAgainSignal>().add(&hearer, [&] { ++timesRead; });
    const auto important = make<AError>();
    important->prio = 1000;
    const auto lose = [&](bool isHidden, std::string_view button) {
        model->sell();
        answer("", 0);
        if (isHidden) raise(important);
        EXPECT_THAT(http.open, IsEmpty());
        press(button);
        ASSERT_THAT(http.open, testing::SizeIs(1));
        EXPECT_THAT(http.request().body, testing::HasSubstr("mobileDummyFetch"));
    };
    for (const bool isHidden : {false, true})
        for (const auto button : {ErrorButton::BUTTON_TARGET_OK, ErrorButton::BUTTON_TARGET_CANCEL}) {
            lose(isHidden, button);
            answer(R"({"status":"ok"})");
            EXPECT_EQ(std::exchange(timesRead, 0), 1) << isHidden << button;
        }

    lose(false, ErrorButton::BUTTON_TARGET_CANCEL);
    answer("", 0);
    press(ErrorButton::BUTTON_TARGET_CANCEL);
    EXPECT_THAT(http.open, IsEmpty());
    EXPECT_EQ(timesRead, 0);
    notify("[]");
    EXPECT_EQ(timesRead, 1);
    notify("[]");
    EXPECT_EQ(timesRead, 1);
}

TEST_F(ErrorManagerTest, AnOrderWhoseProofCannotBeHadCanBeGivenAgain) {
    struct Model : BaseModel {
        void write() {
            give(ApiRequest("ApiMessages", "create").provenBy(question, [this](Json, int) -> Finding {
                return question;  // answers each question with a further one
            }));
        }
        const ApiRequest question{"ApiMessages", "getList"};
    };
    const auto model = context.injector.make<Model>();
    for (const char* second :
         {R"({"status":"ok"})", R"({"status":"invalid_town","error_message":"{\"kdSwitchtown\":\"3\"}"})"}) {
        model->write();
        EXPECT_THAT(http.request().body, testing::HasSubstr("create"));
        answer("", 0);
        press(ErrorButton::BUTTON_TARGET_CANCEL);
        answer(R"({"status":"ok"})");
        for (const char* page : {R"({"status":"ok"})", second}) {
            EXPECT_THAT(http.request().body, testing::HasSubstr("getList"));
            answer(page);
        }
        press(ErrorButton::BUTTON_TARGET_CANCEL);
        EXPECT_THAT(http.open, IsEmpty());
    }
    model->write();
    EXPECT_THAT(http.request().body, testing::HasSubstr("create"));
}

// The server wants the question confirmed. So the answer comes when its letter has been given up, and maybe while the
// next letter is in doubt.
TEST_F(ErrorManagerTest, AnAnswerCountsOnlyForTheOrderThatItWasAskedFor) {
    struct Model : BaseModel {
        void write(const char* text) {
            give(ApiRequest("ApiMessages", "create")
                     .with("text", text)
                     .provenBy(ApiRequest("ApiMessages", "getList"), [](Json, int) -> Finding { return true; })
                     .onSuccess(this, [this, text] { arrived.push_back(text); }));
        }
        std::vector<std::string> arrived;
    };
    const char *done = R"({"status":"ok"})", *list = "getList";
    const auto model = context.injector.make<Model>();
    for (const bool isNextLost : {false, true}) {
        model->write("first");
        answer("", 0);
        press(ErrorButton::BUTTON_TARGET_CANCEL);
        if (isNextLost) {
            answer("", 0);  // the news are lost, too
            press(ErrorButton::BUTTON_TARGET_CANCEL);
            model->write("second");
        }
        answer(done);
        EXPECT_THAT(http.request().body, testing::HasSubstr(list));
        answer(R"({"status":"verification_required","error_message":"{\"code\":\"override\"}"})");
        press(ErrorButton::BUTTON_TARGET_OK);
        if (isNextLost) answer("", 0);
        EXPECT_THAT(http.request().body, testing::HasSubstr(list));
        answer(done);
        EXPECT_THAT(model->arrived, IsEmpty());
    }
    press(ErrorButton::BUTTON_TARGET_CANCEL);
    for (const char* question : {"mobileDummyFetch", list}) {
        EXPECT_THAT(http.request().body, testing::HasSubstr(question));
        answer(done);
    }
    EXPECT_THAT(model->arrived, ElementsAre("second"));
}

}  // namespace
}  // namespace korvadia
