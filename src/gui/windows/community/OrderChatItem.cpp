/*
 * Draws one chat message as four stacked texts and takes its own height from them. The texts are
 * made once in initialize, filled in draw when the data has changed, and onTimer afterwards
 * refreshes just the age.
 */
#include "gui/windows/community/OrderChatItem.h"

#include "gui/windows/community/ChatLine.h"
#include "gui/windows/community/PageParts.h"
#include "platform/display/TextField.h"
#include "userData/community/UserMessage.h"

namespace quenbrook {

namespace {

constexpr double NAME_WIDTH = 500;
constexpr double AGE_OVERLAP = 5;

}

OrderChatItem::OrderChatItem() = default;
OrderChatItem::~OrderChatItem() = default;

void OrderChatItem::initialize()
{
    sender = addChild(newPageText({.width = NAME_WIDTH, .color = PageColor::NAME}));
    role = addChild(newPageText({.width = WIDTH, .color = PageColor::QUIET, .isRight = true}));
    text = addChild(newPageText({.width = WIDTH}));
    age = addChild(
        newPageText({.width = WIDTH, .size = FONT_SIZE - 10, .color = PageColor::QUIET, .isRight = true}));
}

void OrderChatItem::draw()
{
    const auto* message = data<UserMessage>();
    // Other invalidations, such as of size, need no new texts.
    if (!message || !isInvalid(DATA))
        return;
    const ChatLine line(*message);
    sender->editFormat(
        [&line](TextFormat& format) { format.color = line.isSystem ? PageColor::NEWS : PageColor::NAME; });
    sender->setText(line.sender);
    role->setText(line.role);
    text->setText(line.text);
    age->setText(getAgeText(message->getTime()));
    // Heights are known only once the texts are set. With a sender 40 high and a text 80 high, the
    // age stands at 40 + 80 - 5 = 115.
    text->setY(sender->height());
    age->setY(text->y() + text->height() - AGE_OVERLAP);
    setSize(WIDTH, age->y() + age->height());
}

void OrderChatItem::onTimer()
{
    // A row may be ticked before initialize has made its texts.
    if (const auto* message = data<UserMessage>(); message && age)
        age->setText(getAgeText(message->getTime()));
}

}
