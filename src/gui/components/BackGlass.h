#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

// A band of glass along one side of the screen.
class BackGlass : public Clip {
public:
    enum Type { LEFT = 1, TOP = 2, RIGHT = 4 };

    // The width is the length of the band, whichever side it lies on. The scale makes it finer and lower; a
    // band on the right has scale 1.
    BackGlass(double width, double height, Type type, double scaleFactor = 1,
              std::string className = "glass_panel_content");

    void setType(Type value);
    void setSize(double width, double height);

protected:
    void onMade() override;

private:
    struct {
        double width;
        double height;
    } start;
    Type type;
    double scaleFactor;
    std::string className;
    Ref<Clip> content;
};

}
