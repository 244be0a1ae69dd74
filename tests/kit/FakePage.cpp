#include "tests/kit/FakePage.h"

namespace quenbrook {

FakePage& FakePage::open()
{
    auto page = std::make_unique<FakePage>();
    FakePage& opened = *page;
    install(std::move(page));
    return opened;
}

Value FakePage::call(const std::string& function, const Arguments& arguments)
{
    calls.push_back(function);
    for (const Value& argument : arguments)
        calls.back() += " " + argument.toText();
    return {};
}

Value FakePage::evaluate(const std::string& script)
{
    scripts.push_back(script);
    return scriptResult;
}

void FakePage::addCallback(const std::string& name, Function function)
{
    functions[name] = std::move(function);
}

Value FakePage::callClient(const std::string& name, const Arguments& arguments) const
{
    Value answer;
    functions.at(name)(arguments, answer);
    return answer;
}

}
