#include "social/actions/SocialActions.h"

#include "platform/base/Text.h"
#include "social/Social.h"

namespace quenbrook {

WallPost::WallPost(Content given) : SocialAction("WallPost"), content(std::move(given))
{
    for (std::string* text : {&content.title, &content.body, &content.action})
        *text = decodeMarkup(*text);
    if (content.uid.empty())
        content.uid = Social::uid();
}

}
