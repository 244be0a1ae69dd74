#pragma once

namespace quenbrook {

// Whether something waits for the player: what badges and alarms ask.
struct NotifyController {
    static bool needPVPNotify();
    static bool needOrderNotify();
    static bool needTournamentNotify();
    static bool needPetNotify();
    static bool needAdventureNotify();
    static bool needChestNotify();
};

}
