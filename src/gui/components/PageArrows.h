#pragma once

#include "gui/components/commonButton/Locked.h"
#include "platform/base/Disposable.h"

namespace quenbrook {

class ButtonClipOver;
class List;

// The two arrows beside a list that scrolls one way. Each turns a page, and is locked when there is none.
class PageArrows : public Disposable {
public:
    PageArrows(List& list, ButtonClipOver& back, ButtonClipOver& forth, Locked look);
    ~PageArrows() override;

    // After the list was filled.
    void update();

protected:
    void onMade() override;

private:
    void turn(int pages);

    Ref<List> list;
    Ref<ButtonClipOver> back;
    Ref<ButtonClipOver> forth;
    const Locked look;
};

}
