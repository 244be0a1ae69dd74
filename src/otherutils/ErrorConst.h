#pragma once

namespace quenbrook {

// Texts of the errors that a wrong construction raises.
struct ErrorConst {
    static constexpr auto SINGLETON = "singleton error";
    static constexpr auto ONLY_STATIC_CONSTRUCTOR = "only static constructor is available";
    static constexpr auto ABSTRACT_CLASS_CONSTRUCTOR_CALLED =
        "This class is abstract and can't be initialized";
};

}
