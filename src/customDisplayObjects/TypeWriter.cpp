#include "customDisplayObjects/TypeWriter.h"

#include "otherutils/TextEmbeding.h"
#include "platform/base/Text.h"
#include "platform/display/TextField.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Tween.h"

namespace quenbrook {

Promise<> TypeWriter::run(TextField* field, const std::string& text, double time)
{
    size_t length = characters(text).size();
    TextEmbeding::common(field, cut(text, 1));
    if (!field || length < 2)
        return Promise<>::resolved();

    Deferred<> typed;
    // A letter may come between two frames: the count follows the time, not the frames.
    auto show = [field, text](double letters) { TextEmbeding::common(field, cut(text, size_t(letters))); };
    tween(time * double(length - 1))
        .from(1)
        .to(double(length))
        .ease(linear)
        .onUpdate(Callback(field, show))
        // Whoever waits for the text goes on also when its field has ended.
        .onComplete(Callback([typed] { typed.resolve(); }))
        .start();
    return typed.promise();
}

}
