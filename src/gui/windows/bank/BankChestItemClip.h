#pragma once

#include "gui/components/Carousel.h"
#include "platform/base/Promise.h"

namespace quenbrook {

class BankWindow;
class ClipAnim;
class CommonButton;

// One of the treasury's seven chests.
struct ChestDay : Counted {
    explicit ChestDay(int day) : day(day) {}
    const int day;
};

// Shows a chest as it is now: opened on an earlier day, the present one with its countdown, or locked.
class BankChestItemClip : public ItemRenderer, public CarouselCard {
public:
    static constexpr double WIDTH = 480;
    static constexpr double HEIGHT = 400;

    explicit BankChestItemClip(BankWindow& window);
    ~BankChestItemClip() override;

    Clip& getContent() const override { return *content; }
    void setDistance(double value) override;

    // 0 for an empty place.
    int getDay() const;
    void onTimer();
    // Only the present chest opens, once its time has come.
    void onOpen();

    void dispose() override;

protected:
    void onMade() override;
    void draw() override;

private:
    bool isCurrent() const;
    void drawChestItem();
    Ref<ClipAnim> addAnim(const std::string& name, const std::string& label, double scale);
    void setButton(const char* text);
    void setLocked(bool isLocked);
    void fade();

    BankWindow& window;
    Ref<Clip> content;
    Ref<Clip> card;
    Ref<ClipAnim> chestAnim;
    // Behind the chest and in front of it.
    Ref<ClipAnim> glowAnim;
    Ref<ClipAnim> glowFrnt;
    Ref<CommonButton> btn;
    // Settled at the end of the chest's animation, or when it goes before that.
    Deferred<> opened;
    double distance = 0;
};

}
