/*
 * Switches on button mode once the base clip is made.
 */
#include "customDisplayObjects/ButtonClip.h"

namespace quenbrook {

void ButtonClip::onMade()
{
    Clip::onMade();
    setButtonMode(true);
}

}
