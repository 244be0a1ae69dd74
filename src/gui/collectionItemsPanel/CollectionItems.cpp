#include "gui/collectionItemsPanel/CollectionItems.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

}
