#pragma once

#include "gui/windows/community/OrderWindowLayout.h"

namespace quenbrook {

class ButtonClipOver;

// How races work, page by page. The race window opens here the first time.
class TournamentHelpView : public OrderWindowLayout {
public:
    explicit TournamentHelpView(Ref<Clip> container);
    ~TournamentHelpView() override;

    void onSelect() override;

protected:
    void onMade() override;

private:
    void selectPage(int page);

    int curPage = 1;
    Ref<ButtonClipOver> left;
    Ref<ButtonClipOver> right;
};

}
