/*
 * Describes one row of the list of found communities: a cell of fixed size whose clips and texts
 * are looked up by name, are filled from one CommunityBySearch, and which holds the callback for
 * its click.
 */
#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/SymbolRow.h"
#include "userData/community/CommunitiesBySearch.h"

namespace quenbrook {

// A community that was found.
class OrderScrollItem : public SymbolRow<CommunityBySearch> {
public:
    using OnOrderClick = Callback<const CommunityBySearch&>;

    // Both sizes are public because the search page computes the list's size from them.
    static constexpr double WIDTH = 1250;
    static constexpr double HEIGHT = 148;

    explicit OrderScrollItem(OnOrderClick onClick);

private:
    void onMade() override;
    void fill(CommunityBySearch& order) override;

    // Given to each row by the list's factory, so all rows report to the same place.
    OnOrderClick onClick;
    Ref<Clip> icon = part<Clip>("icon");
    Ref<ClipText> name = part<ClipText>("txt_name");
    Ref<ClipText> enterType = part<ClipText>("txt_enter_type");
    Ref<ClipText> count = part<ClipText>("txt_count");
    // Shown where the community suits the player
    Ref<DisplayObject> country = part("country");
    Ref<DisplayObject> language = part("language");
    Ref<DisplayObject> level = part("level");
};

}
