#include "gui/hud/pvp/PVPBottomChatItem.h"

#include "core/Game.h"
#include "gui/windows/community/ChatLine.h"
#include "platform/base/Text.h"
#include "platform/controls/List.h"
#include "platform/display/TextField.h"
#include "swfParser/SpriteCreator.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"
#include "userData/community/UserMessage.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr double ROW_HEIGHT = 30;
constexpr double GAP = 10;
constexpr int MAX_FONT_SIZE = 25;
constexpr int MIN_FONT_SIZE = 20;
constexpr double FONT_SIZE_CHANGE_THRESHOLD = 500;
// Names give way to messages that have less room than this.
constexpr double LEAST_MESSAGE_WIDTH = 200;
constexpr size_t CROP_LENGTH = 7;
constexpr std::string_view CROPPED = "...:";

Ref<TextField> newText(int color, AutoSize autoSize)
{
    const TextFormat format = {.font = "Taha-bold",
                               .size = MAX_FONT_SIZE,
                               .color = color,
                               .horizontalAlign = HorizontalAlign::Left,
                               .verticalAlign = VerticalAlign::Top};
    Ref<TextField> text = SpriteCreator::newTextField(500, ROW_HEIGHT, "", format);
    text->editStyle([](TextStyle& style) { style.setOutline(0.11, 0x002831); });
    text->setAutoSize(autoSize);
    return text;
}

std::string crop(const std::string& name)
{
    return cut(name, CROP_LENGTH) + std::string(CROPPED);
}

// "Hazel B...:", where there are two words.
std::string abbreviate(const std::string& name)
{
    const std::vector<std::string> words = split(name, " ");
    return words.size() < 2 ? crop(name) : words[0] + " " + cut(words[1], 1) + std::string(CROPPED);
}

}

PVPBottomChatItem::PVPBottomChatItem() = default;
PVPBottomChatItem::~PVPBottomChatItem() = default;

void PVPBottomChatItem::initialize()
{
    name = addChild(newText(0x00FF00, AutoSize::Horizontal));
    message = addChild(newText(0xFFFFFF, AutoSize::Vertical));
}

void PVPBottomChatItem::draw()
{
    const auto* entry = data<UserMessage>();
    if (!entry || !isInvalid(DATA))
        return;
    const ChatLine line(*entry);
    const int size = owner()->width() < FONT_SIZE_CHANGE_THRESHOLD ? MIN_FONT_SIZE : MAX_FONT_SIZE;
    for (TextField* text : {name.get(), message.get()})
        text->editFormat([size](TextFormat& format) { format.size = size; });
    // Somebody whom the guild doesn't know, or who is made up, is called as the line says.
    name->setText((line.sender.empty() ? entry->getSenderId() : line.sender) + ":");
    message->setText(line.text);
    placeMessage();
    shortenName();
    setSize(owner()->width(), std::max(ROW_HEIGHT, message->height()));
}

void PVPBottomChatItem::placeMessage()
{
    message->setX(name->x() + name->width() + GAP);
    message->setWidth(std::max(1.0, owner()->width() - message->x()));
}

void PVPBottomChatItem::shortenName()
{
    for (auto shorten : {abbreviate, crop}) {
        const bool isLong = characters(name->text()).size() > CROP_LENGTH + CROPPED.size();
        if (!isLong || message->width() >= LEAST_MESSAGE_WIDTH)
            return;
        name->setText(shorten(name->text()));
        placeMessage();
    }
}

}
