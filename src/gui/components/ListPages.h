#pragma once

#include "platform/controls/List.h"

#include <algorithm>

namespace quenbrook {

// The first entry of the page at which a horizontal list stands. The last page is full, too: it shows some of
// the one before again.
inline int getFirstIndexOnList(List& list, int countOnPage)
{
    const int page = list.horizontalPageIndex() + list.verticalPageIndex();
    const int length = list.data() ? list.data()->length() : 0;
    return std::max(0, std::min(page * countOnPage, length - countOnPage));
}

// That entry, or none in an empty list.
template <typename Entry>
Entry* getFirstObjectOnList(List& list, int countOnPage)
{
    return list.data() ? dynamic_cast<Entry*>(list.data()->at(getFirstIndexOnList(list, countOnPage)))
                       : nullptr;
}

}
