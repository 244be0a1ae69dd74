#include "gui/windows/tournament/PetProgressRow.h"

#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/hint/Hint.h"
#include "localization/Localization.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Tween.h"

#include <cmath>

namespace quenbrook {

PetProgressRow::PetProgressRow(Ref<Clip> content, int propertyId)
    : content(std::move(content)),
      propertyId(propertyId),
      bar(this->content->part("bar")),
      bestBar(this->content->part("bar_max")),
      number(this->content->part<ClipText>("txt_percent")),
      plus(this->content->part<ButtonClipOver>("btn_plus"))
{
}

PetProgressRow::~PetProgressRow() = default;

void PetProgressRow::onMade()
{
    Disposable::onMade();
    content->need<ClipText>("txt_name").setShrinkingText($("race_type_" + std::to_string(propertyId)));
    draw(0, 0);
}

void PetProgressRow::show(int newPercent, int newBest, bool animate)
{
    auto step = [this, fromPercent = percent, fromBest = best, newPercent, newBest](double part) {
        draw(std::lerp(fromPercent, newPercent, part), std::lerp(fromBest, newBest, part));
    };
    startIn(counting, NumberTween(animate ? 0.3 : 0).ease(linear).onUpdate(Callback(this, step)));
}

void PetProgressRow::draw(double percentNow, double bestNow)
{
    percent = percentNow;
    best = bestNow;
    number->setShrinkingText(std::to_string(static_cast<int>(percent)) + "%");
    bar.fill(percent / 100);
    bestBar.fill(best / 100);
}

void PetProgressRow::explain(int highest) const
{
    const std::string text = $("animal_tutor_max") + ": " + std::to_string(highest) + "%";
    Hint::textHint(&bar.getView(), text);
    Hint::textHint(&bestBar.getView(), text);
    Hint::textHint(number.get(), $("animal_tutor_extra"));
}

}
