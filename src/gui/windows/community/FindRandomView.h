#pragma once

#include "gui/windows/community/OrderWindowLayout.h"

#include <string>
#include <vector>

namespace quenbrook {

class CommunitySlider;
class OrderWindow;
class Player;
class Value;

// Up to five players whom the server suggests for a level and a language. The first ones are free.
class FindRandomView : public OrderWindowLayout {
public:
    FindRandomView(Ref<Clip> container, OrderWindow& window);
    ~FindRandomView() override;

    void show() override;
    // Once a window.
    void fetchFirst();

protected:
    void onMade() override;

private:
    static constexpr int MAX_AVATARS = 5;

    void drawButtons();
    void drawRefreshButton();
    void drawLanguageButton();
    void chooseLanguage();
    void refresh();
    void fetch(bool isPaid);
    void onFound(const Value& reply);

    Clip& slot(int index) const;
    void drawPlayers();
    void onPlayerClick(int index);
    void updateInviteButton();
    void invite();
    void onInvited(const Value& reply, const std::vector<Ref<Player>>& invited);

    OrderWindow* window;
    Ref<CommunitySlider> levelSlider;
    std::string language;
    bool wasFetched = false;
    std::vector<Ref<Player>> players;
    std::vector<Ref<Player>> selected;
};

}
