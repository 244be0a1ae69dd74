#pragma once

#include "gui/hud/settingsPanel/AbstractSettingsPanel.h"

namespace quenbrook {

class NotifyBadge;

// Music, sound and a row of buttons that changes with the screen.
class SettingsPanel2 : public AbstractSettingsPanel {
public:
    SettingsPanel2();

    void show(double time = 0.3) override;
    void hide(double time = 0.3) override;
    void toArea() override;
    void toGame() override;
    void toPVPArea() override;

protected:
    ~SettingsPanel2() override;

    void draw() override;
    void updateSound() override;
    void updateFullscreen() override;

private:
    void drawForPhone();
    void removeButton(const char* name);
    void slideTo(double value, double time, Callback<> onComplete = {});

    // A button that is out of the row is hidden as well.
    void setInRow(const char* name, bool isIn, int index);
    void checkBackWidth();
    void onSupportUpdate(Event& event);

    Ref<Clip> row;
    Ref<NotifyBadge> alarm;
    Ref<NotifyBadge> supportAlarm;
};

}
