/*
 * A row for one guild member, built on a symbol whose named parts are fetched once and refilled
 * for the member it shows.
 */
#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/SymbolRow.h"
#include "userData/community/CommunityParticipants.h"

namespace quenbrook {

class ButtonClipOver;
class OrderInfoView;

// A member in the list of a guild.
class OrderParticipantItem : public SymbolRow<CommunityParticipant> {
public:
    static constexpr double WIDTH = 1250;
    static constexpr double HEIGHT = 95;

    explicit OrderParticipantItem(OrderInfoView& page);
    ~OrderParticipantItem() override;

private:
    void onMade() override;
    void fill(CommunityParticipant& member) override;

    // Not owned; the page has to outlive its rows.
    OrderInfoView* page;
    // These parts are fetched while the row is constructed, after the SymbolRow base, which has to
    // know the symbol by then.
    Ref<ClipText> name = part<ClipText>("txt_name");
    Ref<ClipText> role = part<ClipText>("txt_role");
    Ref<ClipText> level = part<ClipText>("txt_count");
    Ref<ButtonClipOver> infoButton = part<ButtonClipOver>("btn_info");
};

}
