#pragma once

#include "global/logs/ServerLogsParams.h"
#include "platform/base/EventDispatcher.h"
#include "platform/base/Run.h"

namespace quenbrook {

// Tells the server's statistics what the player does.
class ServerLogs : public Disposable {
public:
    // Of the last window that showed, other than the bank. None for one that isn't reported.
    inline static const PerRun<Ref<ServerLogsParams>> LAST_WINDOW_LOG;

    void onGameLoad();
    // The keys of texts that nobody has looked up before.
    void sendLangStat();
    void gameExit();
    // The record is the notification's own.
    void notificationOpen(const Value& data);
    void socketConnect();
    void userFromSNError();
    void feedback(int stars, const std::string& message = {}, const std::string& email = {});

    // The steps of a purchase, with the store's text for the order
    void paymentBefore(const std::string& order);
    void paymentGotGoodAnswerFromServer(const std::string& order);
    void paymentGotBadAnswerFromServer(const std::string& order);
    void paymentErrorFromAne(const std::string& error);

protected:
    void onMade() override;

private:
    void onWindowOpen(Event& event);
    void onWindowClose(Event& event);
};

}
