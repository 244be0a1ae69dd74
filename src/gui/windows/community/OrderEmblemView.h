/*
 * Declares a page that edits its own copy of an emblem and hands the result out through onSave.
 */
#pragma once

#include "gui/windows/community/OrderWindowLayout.h"
#include "userData/community/CommunitiesEmblem.h"

namespace quenbrook {

class CommunityEmblemClip;
class EmblemCarousel;

// The page on which an emblem is put together.
class OrderEmblemView : public OrderWindowLayout {
public:
    using OnSave = Callback<const CommunitiesEmblem&>;

    OrderEmblemView(Clip& holder, const CommunitiesEmblem& emblem, OnSave onSave, Callback<> onBack);
    ~OrderEmblemView() override;

    void dispose() override;

protected:
    void onMade() override;

private:
    using SetPart = void (CommunitiesEmblem::*)(int);

    void drawButtons();
    void drawColors(const std::string& row, SetPart setColor);
    Ref<EmblemCarousel> newCarousel(const char* kind, int count, SetPart setId);
    // Moves the carousels to the emblem's present parts, for the first drawing and after a random
    // choice.
    void turnToParts();
    void refreshEmblem();

    // Every control on the page writes here, and refreshEmblem draws from it.
    CommunitiesEmblem emblem;
    OnSave onSave;
    Callback<> onBack;
    Ref<CommunityEmblemClip> emblemClip;
    Ref<EmblemCarousel> backs;
    Ref<EmblemCarousel> icons;
};

}
