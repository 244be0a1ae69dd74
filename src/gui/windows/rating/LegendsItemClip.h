/*
 * Declares the card that the legends list creates and fills with a user, its text fields being
 * looked up when it is built.
 */
#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/SymbolRow.h"
#include "userData/friends/RatingUser.h"

namespace quenbrook {

// A legend, with how often and when.
class LegendsItemClip : public SymbolRow<RatingUser> {
public:
    // LegendsWindow sizes its list from these two: four cards make a page 772 wide.
    static constexpr double WIDTH = 193;
    static constexpr double HEIGHT = 208;

    LegendsItemClip() : SymbolRow("legend_item") {}

protected:
    void onMade() override;

private:
    void fill(RatingUser& legend) override;

    Ref<ClipText> count = part<ClipText>("count");
    Ref<ClipText> name = part<ClipText>("user_name");
    Ref<ClipText> date = part<ClipText>("user_date");
};

}
