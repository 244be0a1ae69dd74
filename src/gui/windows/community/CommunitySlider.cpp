#include "gui/windows/community/CommunitySlider.h"

#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "userData/community/UserCommunity.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int HIGHEST_LEVEL = 200;

}

std::vector<CommunitySlider::Field> CommunitySlider::levels()
{
    const int lowest = UserCommunity::getMinLevel();
    std::vector<Field> levels;
    for (int level = lowest; level <= std::max(lowest, HIGHEST_LEVEL); ++level)
        levels.push_back({level, std::to_string(level)});
    return levels;
}

CommunitySlider::CommunitySlider(Clip& picker, std::vector<Field> fields)
    : fields(std::move(fields)),
      text(picker.part<ClipText>("text")),
      left(picker.part<ButtonClipOver>("btn_left")),
      right(picker.part<ButtonClipOver>("btn_right"))
{
}

CommunitySlider::~CommunitySlider() = default;

void CommunitySlider::onMade()
{
    Disposable::onMade();
    left->setOnClickCallback(Callback(this, [this] { choose(index - 1); }));
    right->setOnClickCallback(Callback(this, [this] { choose(index + 1); }));
    choose(0);
}

void CommunitySlider::setSelectedKey(int key)
{
    const auto found = std::ranges::find(fields, key, &Field::key);
    choose(found == fields.end() ? 0 : size_t(found - fields.begin()));
}

// An arrow that leads nowhere is hidden.
void CommunitySlider::choose(size_t chosen)
{
    index = chosen;
    text->setShrinkingText(fields[index].value);
    left->setVisible(index > 0);
    right->setVisible(index + 1 < fields.size());
}

}
