#pragma once

#include "framework/fwd.h"

#include <stdexcept>
#include <string>

namespace framework {

// A static method of the native plug-in. Each is looked up once; what is missing stays missing.
class JavaMethod {
public:
    enum class Type { VoidString, Bool, StringString };

    // The first caller of a name settles its type. Throws JavaMethodMissing.
    static const JavaMethod& get(const std::string& className, const std::string& name, Type type);

    // These throw std::logic_error for a method of another type, and JavaError for what Java throws.
    void callVoid(const std::string& argument) const;
    bool callBool() const;
    std::string callString(const std::string& argument) const;

    // For those who need no answer. Answers whether the call was made; a failure is logged, and that
    // a method is missing only once.
    static bool tryCall(const std::string& className, const std::string& name,
                        const std::string& argument);

private:
    void check(Type asked) const;

    std::string className_;
    std::string name_;
    Type type_ = Type::VoidString;
};

class JavaMethodMissing : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

} // namespace framework
