#pragma once

#include "gui/windows/community/OrderWindowLayout.h"

namespace quenbrook {

class List;
class PageArrows;

// The page on which a language is chosen.
class OrderLanguageView : public OrderWindowLayout {
public:
    using OnSave = Callback<const std::string&>;

    // The one that is selected can't be chosen again.
    OrderLanguageView(Clip& holder, std::string selectedLang, OnSave onSave, Callback<> onBack);
    ~OrderLanguageView() override;

    void dispose() override;

protected:
    void onMade() override;

private:
    void drawList();
    void onChoose(const std::string& language);

    const std::string selectedLang;
    OnSave onSave;
    Callback<> onBack;
    Ref<List> list;
    Ref<PageArrows> arrows;
};

}
