#pragma once

#include "platform/controls/TextInput.h"

namespace quenbrook {

// Makes a text of a layout editable. The player sees the layout's own field, and this one in its place while
// he types.
class CustomTextInput : public TextInput {
public:
    using OnFocus = Callback<CustomTextInput&>;

    explicit CustomTextInput(TextField& prototypeTextField, bool isMultiline = false,
                             OnFocus onFocusInHandler = {}, OnFocus onFocusOutHandler = {});

    // Writes both fields.
    void setText(std::string text) override;

protected:
    void onMade() override;
    void onFocusGained() override;
    void onFocusLost() override;

private:
    void showInput(bool isEditing);

    Ref<TextField> textField;
    bool isMultiline;
    OnFocus onFocusInHandler;
    OnFocus onFocusOutHandler;
};

}
