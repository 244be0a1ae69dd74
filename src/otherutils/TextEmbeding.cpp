#include "otherutils/TextEmbeding.h"

#include "global/logs/Log.h"
#include "platform/display/TextField.h"

namespace quenbrook {

void TextEmbeding::common(TextField* field, const std::string& text)
{
    if (field)
        field->setText(text);
}

void TextEmbeding::embedNonHTMLText(TextField* field, const std::string& text)
{
    if (!field)
        return log("no text field " + text);
    field->setMarkup(false);
    field->setText(text);
}

void TextEmbeding::applyFontNames(const std::vector<TextField*>& fields, const std::string& fontName)
{
    for (TextField* field : fields)
        field->editFormat([&fontName](TextFormat& format) { format.font = fontName; });
}

}
