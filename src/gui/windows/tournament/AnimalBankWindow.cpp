#include "gui/windows/tournament/AnimalBankWindow.h"

#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"

namespace quenbrook {

Ref<AnimalBankWindow> AnimalBankWindow::of(Callback<> onBought, bool inQueue)
{
    auto window = make<AnimalBankWindow>(std::move(onBought));
    window->show(inQueue);
    return window;
}

AnimalBankWindow::AnimalBankWindow(Callback<> onBought)
    : ItemBankWindow($clip("animal_bank_content"),
                     Ref(Game::getStaticData()->getItems()->getAnimalMoneyItem()),
                     {.text = "animal_bank",
                      .picture = "img/animals/icon_crystal_",
                      .money = "txt_money",
                      .card = "card",
                      .count = "txt_count",
                      .discount = "discount",
                      .discountText = "text",
                      .buttonScale = 1},
                     std::move(onBought))
{
}

void AnimalBankWindow::onMade()
{
    ItemBankWindow::onMade();
    part<Clip>("anim")->addChild($animNoCache("dragon1", 2, "idle_2"));
}

}
