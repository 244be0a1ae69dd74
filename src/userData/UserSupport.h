#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

#include <string>

namespace quenbrook {

// Where the help desk is, and whether it has answered.
class UserSupport : public Disposable {
public:
    void update(const Value& support);

    const std::string& getUrl() const { return url; }
    const std::string& getProjectId() const { return projectId; }
    const std::string& getSkey() const { return skey; }

    // Asks now, and again after each pause that the server wants.
    void checkAnswers();
    // There are answers that the player has not looked at.
    bool needAlarm = false;

private:
    void onAnswer(const Bytes& text);

    std::string url;
    std::string projectId;
    std::string skey;
    std::string answersUrl;
    // Seconds, 0 for asking once.
    int checkDelay = 0;
};

}
