#pragma once

#include <string>

#include "core/Json.h"
#include "core/Ref.h"

namespace korvadia {

// An item that can be ticked in a list.
struct AbstractItemRendererVO : Counted {
    bool selected = false;
    bool editable = false;  // the row shows a check box
};

// A page of a lazily filled list, as the server has sent it. It is valid during the call only.
struct IPage {
    virtual ~IPage() = default;

    int offset = 0;  // the offset of the first row
    Json sortedData;
    int minTotalSize = 0, maxTotalSize = 0;  // of the list, from now on
};

// An item of a lazily filled list: empty at first, and filled when its page has arrived.
struct ILoadingData : AbstractItemRendererVO {
    virtual void update(Json rawData, const IPage& page) = 0;

    bool isLoading = false;
};

// A published report or conquest.
struct ISharedItemLoadingData : ILoadingData {
    virtual int getTimestamp() const = 0;
    virtual std::string getTextureId() const = 0;  // the picture of the item's status
    virtual std::string getSubject() const = 0;
    virtual std::string getStatus() const = 0;  // "new" or "read"
};

}  // namespace korvadia
