#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/SymbolRow.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "platform/base/Promise.h"
#include "userData/quests/UserQuestTask.h"

namespace quenbrook {

// A task in the quest window.
class QuestTaskItemClip : public SymbolRow<UserQuestTask> {
public:
    static constexpr double HEIGHT = 240;

    struct Options {
        double width;
        Callback<UserQuestTask&> onPlay = {};
        Callback<UserQuestTask&> onBuy = {};
        // The quest is over: its collections may be looked at in any case.
        bool isQuestFinished = false;
    };

    explicit QuestTaskItemClip(Options options);
    void setRowWidth(double width);

    // The way in, whose text is still being typed when it is over, and the way out.
    Promise<> animateFirstTime();
    Promise<> whenTyped() const { return typingDeferred.promise(); }
    Promise<> animateHide();

protected:
    void onMade() override;

private:
    void fill(UserQuestTask& userTask) override;
    void showText(const std::string& description);
    void showButtons(const UserQuestTask& userTask);
    bool isLocked(const UserQuestTask& userTask) const;
    static std::string getPlayHint(const Task& task);

    void openRing();
    void type();

    Options options;
    Ref<Clip> bar = part<Clip>("task_back");
    Ref<ClipText> text = part<ClipText>("text");
    Ref<Clip> ring = part<Clip>("ellipse");
    Ref<ButtonClipOver> playButton = part<ButtonClipOver>("btn_play");
    Ref<ButtonClipOver> buyButton = part<ButtonClipOver>("ellipse.btn_plus");
    Ref<ClipAnim> openAnim;
    // As it was laid out.
    TextFormat textFormat;
    double textY;
    Deferred<> typingDeferred;
};

}
