/*
 * A list row that shows three kinds of letters with one set of children and hands the answers to
 * the page that made it.
 */
#pragma once

#include "customDisplayObjects/Clip.h"
#include "platform/controls/ItemRenderer.h"

namespace quenbrook {

class CommonButton;
class CommunityBySearch;
class CommunityInvite;
class CommunityNotice;
class CommunityRequest;
class OrderInvitesView;
class TextField;

// A letter on the page of invitations: somebody wants to join, another guild invites, or something was
// decided.
class OrderInviteItem : public ItemRenderer {
public:
    // The page gives its list this same width.
    static constexpr double WIDTH = 1120;
    static constexpr double FONT_SIZE = 36;
    static constexpr double EMBLEM_HEIGHT = 126;

    // The page is kept as a plain pointer, so it has to outlive the row.
    explicit OrderInviteItem(OrderInvitesView& page);

    // Its age grows.
    void onTimer();

protected:
    ~OrderInviteItem() override;

    void initialize() override;
    void draw() override;

private:
    // Each of these three sets the size of the row at its end, once the texts are in place.
    void drawRequest(const CommunityRequest& request);
    void drawInvite(const CommunityInvite& invite);
    void drawNotice(const CommunityNotice& notice);
    void drawEmblem(const CommunityBySearch* community);
    void drawTexts(const std::string& title, const std::string& text);
    void drawButtons(bool canAccept);
    void onAnswer(int answer);

    // Not owned; it receives the answers.
    OrderInvitesView* page;
    Ref<Clip> picture;
    Ref<TextField> name;
    Ref<TextField> message;
    Ref<TextField> age;
    Ref<CommonButton> accept;
    Ref<CommonButton> refuse;
};

}
