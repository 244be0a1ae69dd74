#pragma once

#include "platform/base/Disposable.h"

#include <string>
#include <vector>

namespace quenbrook {

class ButtonClipOver;
class Clip;
class ClipText;

// Picks one of several values with an arrow on each side.
class CommunitySlider : public Disposable {
public:
    struct Field {
        int key;
        std::string value;
    };
    // Of players, from the lowest that a community may ask for.
    static std::vector<Field> levels();

    // There is at least one field. The first one is chosen.
    CommunitySlider(Clip& picker, std::vector<Field> fields);
    ~CommunitySlider() override;

    // An unknown key chooses the first field.
    void setSelectedKey(int key);
    int getSelectedKey() const { return fields[index].key; }

protected:
    void onMade() override;

private:
    void choose(size_t chosen);

    const std::vector<Field> fields;
    size_t index = 0;
    Ref<ClipText> text;
    Ref<ButtonClipOver> left;
    Ref<ButtonClipOver> right;
};

}
