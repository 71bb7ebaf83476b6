#include "models/contest/BaseKorvathlonModel.h"

namespace korvadia {

void BaseKorvathlonModel::initialize(Json initialData) {
    if (initialData.has(_subject)) take(initialData[_subject]);
}

void BaseKorvathlonModel::update(Json record) {
    if (!record.has("id") || record.write() == _told) return;
    ++_changes;
    take(record);
}

void BaseKorvathlonModel::reset() {
    ReadingModel::reset();
    take({});
}

void BaseKorvathlonModel::take(Json record) {
    _told = record.write();
    parseData(record);
    _updateSignal.dispatch();
}

// Asks again if the record has changed since the question was sent, as the change may be newer than the answer.
void BaseKorvathlonModel::read() {
    const auto onSuccess = [this, changesBefore = _changes](Json answer) {
        if (changesBefore != _changes) return read();
        take(recordIn(answer));
        _readSuccessSignal.dispatch(*this);
    };
    const auto onFail = [this](AError& error) {
        onApiRequestFail(error);
        _readFailSignal.dispatch(*this);
    };
    ask(ApiRequest(_apiClass, "read").onFailure(this, onFail), {this, onSuccess});
}

}  // namespace korvadia
