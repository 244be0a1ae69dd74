#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/CommonWindow.h"
#include "platform/base/Value.h"

namespace quenbrook {

class ClipAnim;
class Firework;
class UserRatingAchivement;

// Tells what the player has won in a week. The prize is claimed when it closes, however that comes.
class RatingPrizeWindow : public CommonWindow {
public:
    ~RatingPrizeWindow() override;

protected:
    explicit RatingPrizeWindow(const std::string& symbol, double scale);

    void onMade() override;
    void onShow() override;
    void onHide() override;

    virtual void claim(Callback<const Value&> onReply) = 0;
    virtual void share() = 0;

private:
    void drawAvatar();
    void drawShare();

    Ref<ClipAnim> sparks;
    Ref<Firework> firework;
    Ref<Clip> shareMark = part<Clip>("checker.check");
};

// A place on one of the boards.
class RatingWinWindow : public RatingPrizeWindow {
public:
    static Ref<RatingWinWindow> of(UserRatingAchivement& achievement);
    explicit RatingWinWindow(UserRatingAchivement& achievement);
    ~RatingWinWindow() override;

protected:
    void onMade() override;
    void claim(Callback<const Value&> onReply) override;
    void share() override;

private:
    Ref<UserRatingAchivement> achievement;
};

// The legend's title.
class RatingLegendPrizeWindow : public RatingPrizeWindow {
public:
    static Ref<RatingLegendPrizeWindow> of();
    RatingLegendPrizeWindow();

protected:
    void onMade() override;
    void claim(Callback<const Value&> onReply) override;
    void share() override;
};

}
