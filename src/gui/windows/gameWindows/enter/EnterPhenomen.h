#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class ClipAnim;
class CommonButton;
class CommonWindow;
class MapMode;
class Phenomen;
class UserMap;

// A guest who sits on the place, and what drives him away before the level. One who is forced by a task
// stays.
class EnterPhenomen : public Disposable {
public:
    EnterPhenomen(Clip& center, UserMap* userMap, MapMode* forced, bool isTextTaken, CommonWindow& window);

    void show();

protected:
    ~EnterPhenomen() override;

    void onMade() override;

private:
    void draw();
    void drawKick();
    void drawCount();
    DisplayObject& kickButton() const;
    std::vector<Ref<DisplayObject>> controls() const;
    void kick();
    void onKicked();

    Ref<Clip> center;
    Ref<UserMap> userMap;
    Ref<Phenomen> guest;
    bool isForced;
    bool isTextTaken;
    Weak<CommonWindow> window;
    Ref<ClipAnim> anim;
    Ref<CommonButton> buyButton;
};

}
