#include "global/viral/OpenGraph.h"

#include "platform/base/Text.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"

namespace quenbrook {

Promise<> OpenGraph::share(const Post& post)
{
    if (!Social::isFacebookApi())
        return Promise<>::resolved();
    Story story{post.action, post.thing};
    story.params = {
        {"title", encodeUri(post.title)}, {"descr", encodeUri(post.text)}, {"lang", Social::locale()}};
    if (post.id)
        story.params.emplace_back("id", std::to_string(*post.id));
    Social::request(make<FBViralGraph>(std::move(story)));
    return Promise<>::resolved();
}

}
