#include "customDisplayObjects/CustomTextInput.h"

#include "otherutils/TextEmbeding.h"

namespace quenbrook {

CustomTextInput::CustomTextInput(TextField& prototypeTextField, bool isMultiline, OnFocus onFocusInHandler,
                                 OnFocus onFocusOutHandler)
    : textField(&prototypeTextField),
      isMultiline(isMultiline),
      onFocusInHandler(std::move(onFocusInHandler)),
      onFocusOutHandler(std::move(onFocusOutHandler))
{
}

void CustomTextInput::onMade()
{
    TextInput::onMade();
    textField->setAutoScale(true);
    moveTo({textField->x(), textField->y()});
    setSize(textField->width(), textField->height());
    setAlpha(0);
    setPaddings(1, 2, 1, 2);
    setEditor(textField->format(), isMultiline);
    textField->parent()->addChild(*this);
}

void CustomTextInput::setText(std::string text)
{
    TextEmbeding::common(textField.get(), text);
    TextInput::setText(std::move(text));
}

void CustomTextInput::showInput(bool isEditing)
{
    textField->setAlpha(isEditing ? 0 : 1);
    setAlpha(isEditing ? 1 : 0);
}

void CustomTextInput::onFocusGained()
{
    showInput(true);
    onFocusInHandler(*this);
}

void CustomTextInput::onFocusLost()
{
    TextEmbeding::common(textField.get(), text());
    showInput(false);
    onFocusOutHandler(*this);
}

}
