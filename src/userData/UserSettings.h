#pragma once

#include "platform/base/Disposable.h"
#include "social/request/Query.h"

#include <map>

namespace quenbrook {

class Value;

// Small things that the server keeps for the player: switches, lessons seen, places left. Saving one sends
// it at once and changes the own copy before the reply.
class UserSettings : public Disposable {
public:
    // The lessons that are shown once.
    enum class Tutor {
        CHANGE_MODE,
        PVP,
        ENERGY_REFILL,
        WHEEL,
        DRIADA,
        RACING,
        ANIMAL_UPGRADER,
        RACING_REWARDS
    };

    void update(const Value& flash);
    void updateDayData(const Value& dayFlash);
    void saveData(const Value& pairs, Callback<const Value&> callback = {});
    const Value& getDayData() const { return dayData; }
    void saveDayData(const Value& pairs);

    bool isSound() const { return isOn("sound", true); }
    bool isMusic() const { return isOn("music", true); }
    // The new value is sent by the caller.
    void changeSound();
    void changeMusic();

    // In which language communities are searched.
    static std::string getLangPref();

    // The place that the world map showed last.
    int getLastAreaId() const;
    void setLastAreaId(int id) { save("area_id", id); }

    bool wasTutor(Tutor tutor) const;
    void setTutor(Tutor tutor);
    bool wasTutorOnPhenom(int phenomenonId) const;
    void setTutorOnPhenom(int phenomenonId);
    bool wasTutorOnMonster(int monsterId) const;
    void setTutorOnMonster(int monsterId);

    // Server seconds
    int getTimePastFromVIPShown() const;
    void saveTimeVIP();
    uint32_t getLastChatViewTime() const { return data["chat_view_time"].toUint(); }
    void saveChatViewTime(uint32_t time) { saveLogged("chat_view_time", time); }
    uint32_t getLastInvitesViewTime() const { return data["invites_view_time"].toUint(); }
    void saveInvitesViewTime(uint32_t time) { saveLogged("invites_view_time", time); }

    // Races
    bool wasRacingShowed() const;
    void saveRacingWasShowed(bool value);
    bool isLeaguesShowed() const { return data["leagues_showed"].toInt() == 1; }
    void saveLeaguesShowed(bool value) { saveLogged("leagues_showed", value ? 1 : 0); }
    int getNearestNotifyTaskId() const { return data["nearest_notify_task_id"].toInt(); }
    void saveNearestNotifyTaskId(int id) { saveLogged("nearest_notify_task_id", id); }
    int getCurrentAnimalId() const;
    void saveCurrentAnimalId(int id) { saveLogged("current_animal_id", id); }
    int getUpgradingAnimalId() const { return data["upgrading_animal_id"].toInt(); }
    void saveUpgradingAnimalId(int id) { saveLogged("upgrading_animal_id", id); }
    // The scores that the player saw last.
    using Scores = std::vector<std::pair<std::string, int>>;
    int getLastRacingScore(const std::string& communityId) const;
    void saveLastRacingPositions(const Scores& scores);
    void forgetRacingPositions();

    // Switches of the support desk.
    void saveSettByNames(const Value& switches);
    bool isSupportSwitchOn(const std::string& name) const;

private:
    bool isOn(const char* name, bool initially) const;
    void readRacing(const Value& flash);
    void save(const std::string& name, Value value);
    void saveLogged(const std::string& name, Value value);

    Value data = Value::record();
    Value dayData = Value::record();
    std::map<std::string, int> racingScores;
    std::vector<std::string> racingCommunities;
    std::map<std::string, bool> supportSwitches;
};

}
