/*
 * Declares the application's root object, which refers to the stage and holds the main object.
 */
#pragma once

#include "platform/base/Disposable.h"

namespace quenbrook {

class MainMobile;
class NativeStage;

// The first object of the application.
class Qdmatch3Mobile : public Disposable {
public:
    explicit Qdmatch3Mobile(NativeStage& nativeStage);

    void dispose() override;

protected:
    void onMade() override;
    ~Qdmatch3Mobile() override;

private:
    void onAddedToStage();

    NativeStage& nativeStage;
    // Empty until the stage is added.
    Ref<MainMobile> main;
};

}
