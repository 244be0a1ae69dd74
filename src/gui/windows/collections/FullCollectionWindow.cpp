/*
 * Shows a collection with its name, its items and a hint for each item drawn, and offers a button
 * that leads on to creating the artifact. of() makes and shows the window, and onMade() fills the
 * clip. The button hides this window and hands the collection to the collections controller.
 */
#include "gui/windows/collections/FullCollectionWindow.h"

#include "controllers/CollectionsController.h"
#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/components/hint/Hint.h"
#include "localization/Localization.h"
#include "staticData/collections/Collection.h"
#include "staticData/items/Item.h"
#include "swfParser/Builders.h"

namespace quenbrook {

Ref<FullCollectionWindow> FullCollectionWindow::of(Collection& collection)
{
    auto window = make<FullCollectionWindow>(collection);
    window->show(true);
    return window;
}

FullCollectionWindow::FullCollectionWindow(Collection& collection)
    : CommonWindow($clip("full_collection_content"), {.params = {.contentScale = 0.65}}),
      collection(&collection)
{
}

FullCollectionWindow::~FullCollectionWindow() = default;

void FullCollectionWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("title")->setShrinkingText(collection->getName());
    part<ClipText>("desc")->setShrinkingText($("collectionFullDesc"));
    int number = 0;
    // Entry 0 goes to "item_0", entry 1 to "item_1" and so on. The clip's slots set the limit: if
    // it ends at "item_4", a sixth entry finds no slot and the loop stops.
    for (const Ref<ItemCount>& entry : collection->getItems()) {
        auto* slot = getContent().find<Clip>("item_" + std::to_string(number++));
        if (!slot)
            break;
        slot->need<Clip>("icon").addChild(entry->getItem()->getIcon());
        Hint::headerTextHint(slot, entry->getItem()->getName(), entry->getItem()->getDescription());
    }
    Ref<CommonButton> button =
        CommonButton::text($("createArtifact"), CommonButtonType::GREEN, Callback(this, [this] {
                               hide();
                               Game::getCollectionsController()->showWindow(collection.get());
                           }));
    // The button takes the place of the "btn" clip in the content, so its position is set in the
    // symbol and not here.
    button->replaceClip(getContent(), "btn");
}

}
