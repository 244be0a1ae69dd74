#pragma once

#include "gui/windows/community/OrderWindowLayout.h"
#include "userData/community/CommunitiesEmblem.h"

namespace quenbrook {

class Community;
class CommunitySlider;
class CustomTextInput;
class OrderWindow;

// The page that founds a community, or edits the player's own.
class OrderCreateView : public OrderWindowLayout {
public:
    OrderCreateView(Ref<Clip> container, OrderWindow& window);
    ~OrderCreateView() override;

    void onSelect() override;

protected:
    void onMade() override;

private:
    Ref<CustomTextInput> drawInput(const char* name, int longest, bool isMultiline);
    void drawMainButton();
    Ref<CommonButton> newMainButton();
    void drawEmblem();
    void drawLanguage();
    void checkBtn();
    bool isFilled() const;
    void onCreate();

    OrderWindow* window;
    // The player's own, or none while a new one is being made up.
    Ref<Community> edited;
    // Chosen on pages of their own
    CommunitiesEmblem emblem;
    std::string language;

    Ref<CustomTextInput> nameInput;
    Ref<CustomTextInput> descInput;
    Ref<CommunitySlider> typeSlider;
    Ref<CommunitySlider> levelSlider;
    Ref<CommonButton> mainBtn;
};

}
