/*
 * Looks up static Java methods through the platform's bridge and remembers the answers, good or
 * bad, for the whole process. get() checks the class first and then the method with the signature
 * of the asked type, and the call methods compare that type again before they go to the bridge.
 * tryCall() puts both steps together and turns exceptions into false.
 */
#include "framework/native/java_method.h"

#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/values/enum_names.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"

#include <fmt/format.h>

#include <map>
#include <optional>
#include <set>

namespace framework {

namespace {

struct Found {
    std::map<std::string, bool> classes;
    // The key has no type, so a later request with another type gets the method of the first. An
    // empty optional records that the method is missing.
    std::map<std::pair<std::string, std::string>, std::optional<JavaMethod>> methods;
    std::set<std::string> missing; // what the log knows
};
ProcessValue<Found> found;

// JNI descriptors: the parameters stand in brackets and the result after them, so
// (Ljava/lang/String;)V takes a String and returns nothing.
const char* signatureOf(JavaMethod::Type type) {
    switch (type) {
    case JavaMethod::Type::VoidString:
        return "(Ljava/lang/String;)V";
    case JavaMethod::Type::Bool:
        return "()Z";
    case JavaMethod::Type::StringString:
        return "(Ljava/lang/String;)Ljava/lang/String;";
    }
    return "";
}

} // namespace

// A lookup that Java answers with an exception leaves no entry, and is tried again.
const JavaMethod& JavaMethod::get(const std::string& className, const std::string& name,
                                  Type type) {
    auto known = found->methods.find({className, name});
    if (known == found->methods.end()) {
        JavaBridge& java = *platform().java;
        auto ofClass = found->classes.find(className);
        if (ofClass == found->classes.end()) {
            ofClass = found->classes.emplace(className, java.hasClass(className)).first;
        }
        // No method entry is made for a missing class; a further request ends here too, without
        // asking Java again.
        if (!ofClass->second) {
            throw JavaMethodMissing("Class not found: " + className);
        }
        std::optional<JavaMethod> made;
        if (java.hasMethod(className, name, signatureOf(type))) {
            made.emplace();
            made->className_ = className;
            made->name_ = name;
            made->type_ = type;
        }
        known = found->methods.emplace(std::pair(className, name), std::move(made)).first;
    }
    // The reference stays good while more methods are looked up, as a std::map does not move its
    // entries.
    return known->second ? *known->second
                         : throw JavaMethodMissing(fmt::format("Method not found: {}::{}--{}",
                                                               className, name, enumName(type)));
}

void JavaMethod::check(Type asked) const {
    if (type_ != asked) {
        throw std::logic_error("Wrong signature");
    }
}

void JavaMethod::callVoid(const std::string& argument) const {
    check(Type::VoidString);
    platform().java->callVoid(className_, name_, argument);
}

bool JavaMethod::callBool() const {
    check(Type::Bool);
    return platform().java->callBool(className_, name_);
}

std::string JavaMethod::callString(const std::string& argument) const {
    check(Type::StringString);
    return platform().java->callText(className_, name_, argument);
}

bool JavaMethod::tryCall(const std::string& className, const std::string& name,
                         const std::string& argument) {
    try {
        get(className, name, Type::VoidString).callVoid(argument);
        return true;
    } catch (const JavaMethodMissing& missing) {
        // insert() says whether the text is new, so a repeat is silent. get() has stored the class
        // by the time it throws, so the look into classes below finds its real answer.
        if (found->missing.insert(missing.what()).second) {
            // Not every build has every plug-in. One that has lost a method is another matter.
            bool hasPlugIn = found->classes[className];
            log(hasPlugIn ? LogLevel::Warning : LogLevel::Info, missing.what());
        }
    } catch (...) {
        logFailure(std::current_exception());
    }
    return false;
}

} // namespace framework
