#include "mobile/ane/support/SupportKRV.h"

#include "platform/data/Json.h"

namespace quenbrook {

namespace {

const PerRun<Ref<SupportKRV>> instance;

}

Ref<SupportKRV> SupportKRV::getInstance()
{
    return instanceOf(instance);
}

void SupportKRV::addTranslation(const std::string& key, const std::string& text)
{
    if (!translations.isPresent())
        translations = Value::record();
    translations.set(key, text);
}

void SupportKRV::init(AneHandler success, AneHandler error)
{
    if (!isConnected())
        return success(Value());
    ask("init", {}, std::move(success), std::move(error), "init");
}

void SupportKRV::goToSupport(const std::string& url, const std::string& params, AneHandler success,
                             AneHandler error)
{
    if (!isConnected())
        return success(Value());
    ExtensionArguments arguments = {url, params};
    if (isIOS())
        arguments.push_back(translations.isPresent() ? Value(Json::write(translations)) : Value());
    ask("goToSupport", std::move(arguments), std::move(success), std::move(error), "goToSupport");
}

void SupportKRV::onNews(const std::string& code, const std::optional<std::string>& level)
{
    if (code == SupportKRVEvent::SOME_SETTING_RECEIVED)
        dispatchEvent(SupportKRVEvent(level));
}

}
