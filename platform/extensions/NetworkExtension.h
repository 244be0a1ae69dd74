#pragma once

#include "platform/extensions/NativeExtension.h"
#include "platform/extensions/NetworkPeople.h"

namespace quenbrook {

// Stands in for a social network's extension. It asks the player before it tells anybody anything. A login
// lasts until it is ended, also across starts, and its tokens are sealed with the key "networkKey".
class NetworkExtension : public NativeExtension {
public:
    // `network` as the game's server calls it.
    NetworkExtension(ExtensionContext& context, std::string network, std::unique_ptr<NetworkPeople> people);

    Value call(std::string_view function, const ExtensionArguments& arguments) override;
    bool opensScreen(std::string_view function) const override;

protected:
    void answer(const std::string& callback, const Value& reply) const;
    // Answers with this once the player has let it go out.
    void askToTell(const std::string& callback, const std::string& text, const Value& reply) const;
    // None without a login.
    Value me() const { return logged ? people->me() : Value(); }

private:
    void keepLogin(bool isLogged);
    void logIn(const std::string& callback);
    std::string token() const;
    void sendRequest(const std::string& callback, const std::string& message, const std::string& ids) const;

    const std::string network;
    const std::string loginFile;
    const std::unique_ptr<NetworkPeople> people;
    bool logged;
};

}
