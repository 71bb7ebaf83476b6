/*
 * Holds today's login gift and sends the orders that open or claim it. With the mystery box,
 * StaticDailyLoginBonusModel keeps the ladder and DailyLoginBonusModel the player's record;
 * without it, GiftsModel takes both from one record. Records go through parseData, which fills the
 * shared _today, and then signals tell the listeners. Both kinds of claim build their request with
 * claimOf and send it through order, but GiftsModel learns of success from the answer and
 * DailyLoginBonusModel from the next record.
 */
#include "models/gifts/LoginBonusModels.h"

#include <algorithm>

#include "core/Number.h"
#include "models/gifts/DailyLoginBonusAvailableSignal.h"
#include "server/FeatureModel.h"
#include "server/api/APIService.h"

namespace korvadia {

namespace {

// The option for one of today's rewards. An unknown reward gets an option without a type, so that the later options
// keep their positions.
Ref<GiftOption> todaysOption(Json reward) {
    if (reward.has("favor")) return make<GiftOption>(GiftOption::FAVOR, reward["favor"].integer());
    if (reward.has("gold")) return make<GiftOption>(GiftOption::GOLD, reward["gold"].integer());
    return make<GiftOption>(reward.has("resources") ? GiftOption::RESOURCE : "",
                            reward["resources"]["stone"].integer());
}

}  // namespace

void BaseLoginBonusModel::update(Json record) {
    if (!record.has("id")) return;
    parseData(record);
    _updateSignal.dispatch();
}

void BaseLoginBonusModel::deleteModel(Json deletion) {
    // An id of 0 means that no gift is known yet, so no deletion may match it.
    if (_today.id != 0 && deletion["deleted_id"].integer() == _today.id) _updateSignal.dispatch();
}

// The request carries the option's position in the gift, found by its type: gold among favor, gold
// and resource gives 1. If the type isn't there, no option is sent.
ApiRequest BaseLoginBonusModel::claimOf(std::string_view apiClass, const Gift& gift, const GiftOption& option) const {
    auto request = ApiRequest(apiClass, "accept").with("gift_id", _today.id).hideSuccessToast();
    const auto chosen = std::ranges::find(gift.options, option.optionType, &GiftOption::optionType);
    if (chosen != gift.options.end()) request.with("option", int(chosen - gift.options.begin()));
    return request;
}

// The sum in provenBy rises with progress: a closed, waiting gift gives 0, an open one 1, and an
// open one that is taken 2.
void BaseLoginBonusModel::order(ApiRequest request) {
    // each order opens the box or takes the gift
    give(request.provenBy([this] { return _today.isOpen + !get_isGiftAvailable(); })
             .onFailure(this, &BaseLoginBonusModel::onOrderFail));
}

void BaseLoginBonusModel::onOrderFail(AError& error) {
    _claimResponse.dispatch(false);
    onApiRequestFail(error);
    read();  // another device may have taken the gift
}

void GiftsModel::reset() {
    BaseLoginBonusModel::reset();
    _giftsList.clear();
    _descriptionText.clear();
}

void GiftsModel::read() {
    const auto onAnswer = [this, claims = _claims](Json record) {
        if (claims == _claims) onRead(record);  // an answer from before a claim would show the claimed gift again
    };
    apiService->doApiCall(ApiRequest("ApiDailyLoginGift", "read").inBackground().onSuccess(this, onAnswer));
}

void GiftsModel::onRead(Json record) {
    // Cleared first, since take leaves the list alone when the record has no id. The empty list
    // then means that no gift is available.
    _giftsList.clear();
    take(record);
    _updateSignal.dispatch();
    _available->dispatch(get_isGiftAvailable());
}

void GiftsModel::claimGift(const Gift& gift, const GiftOption& option) {
    order(claimOf("ApiGifts", gift, option).onSuccess(this, &GiftsModel::onClaimed));
}

void GiftsModel::onClaimed() {
    ++_claims;
    // The empty list makes get_isGiftAvailable false before the listeners are told.
    _giftsList.clear();
    _available->dispatch(false);
    _claimResponse.dispatch(true);
}

void GiftsModel::take(Json record) {
    if (!_features->isMysteryBoxEnabled && record.has("id")) parseData(record);
}

void GiftsModel::parseData(Json record) {
    // The record counts levels from 1 and _today from 0, so level 1 becomes step 0.
    _today = {record["id"].integer(), difference(record["level"].integer(), 1), record["open"].flag()};
    _descriptionText = record["description"].text();
    _giftsList = Gift::parseLadder(record["daily_reward_data"], false);
    const auto gift = get_currentGift();
    if (!gift) return;
    const auto rewards = record["rewards"].items();
    // This only grows the list: one ladder option and three rewards make three options, while
    // ladder options beyond today's rewards stay as they were.
    gift->options.resize(std::max(gift->options.size(), rewards.size()));
    std::ranges::transform(rewards, gift->options.begin(), todaysOption);
}

Ref<Gift> GiftsModel::get_currentGift() const {
    if (_giftsList.empty()) return nullptr;
    // With seven steps, level 9 gives step 6. The list can't be empty here, as clamp must not get
    // an upper bound of -1.
    return _giftsList[std::clamp(_today.level, 0, static_cast<int>(_giftsList.size()) - 1)];
}

void StaticDailyLoginBonusModel::initialize(Json initialData) {
    const Json ladder = _features->isMysteryBoxEnabled ? initialData["data_daily_login_bonus"] : Json();
    _descriptionText = ladder["description"].text();
    _giftsList = Gift::parseLadder(ladder["rewards_list"], true);
}

void DailyLoginBonusModel::initialize(Json initialData) {
    const Json record = initialData["player_daily_login_bonus"];
    if (_features->isMysteryBoxEnabled && record) parseData(record);
}

void DailyLoginBonusModel::reset() {
    BaseLoginBonusModel::reset();
    _isGiftAvailable = false;
}

void DailyLoginBonusModel::read() {
    apiService->doApiCall(ApiRequest("ApiDailyLoginBonus", "forceUpdate").inBackground());
}

void DailyLoginBonusModel::claimGift(const Gift& gift, const GiftOption& option) {
    order(claimOf("ApiDailyLoginBonus", gift, option));
}

// The answers to these orders say nothing: what has happened shows in the player's changed record.
void DailyLoginBonusModel::openBox() { order(ApiRequest("ApiDailyLoginBonus", "openBox").with("gift_id", _today.id)); }

void DailyLoginBonusModel::claimReward(std::string_view method) { order(ApiRequest("ApiDailyLoginBonus", method)); }

void DailyLoginBonusModel::parseData(Json record) {
    const bool wasOpen = _today.isOpen, wasAvailable = _isGiftAvailable;
    _today = {record["id"].integer(), record["level"].integer(), record["open"].flag(),
              StashablePower::parse(record["reward"])};
    _isGiftAvailable = !record["accepted_at"];
    // True only when an available gift becomes accepted; a record that only opens the box sends
    // false.
    _claimResponse.dispatch(wasAvailable && !_isGiftAvailable);
    // Sent on the change from closed to open, so later records of the same open box don't repeat
    // it.
    if (!wasOpen && _today.isOpen) _openResponse.dispatch(_today.reward);
    _available->dispatch(_isGiftAvailable);
}

}  // namespace korvadia
