/*
 * Carries text messages from any thread to components on the engine loop. sendMessage queues under
 * the mutex, deliverMessages takes the whole queue and looks up each receiver by name among the
 * kept roots, and dropMessages discards what still waits.
 */
#include "engine/objects/messages.h"

#include "engine/objects/object.h"
#include "engine/values/log.h"

#include <fmt/format.h>

#include <mutex>
#include <utility>
#include <vector>

namespace engine {

namespace {

struct Message {
    std::string object;
    std::string operation;
    std::string text;
};

std::mutex mutex;
std::vector<Message> waiting;

bool deliver(const Message& message) {
    for (const Object* object : Object::roots()) {
        if (!object->isAlive() || !object->isKeptThroughScenes() ||
            object->name() != message.object) {
            continue;
        }
        for (Component* component : object->components()) {
            const auto* operation =
                component->componentClass().findOperation<std::string>(message.operation);
            // A component without the operation, or a destroyed one, is passed over, so a later
            // component or another kept root of that name may still take the message.
            if (operation && component->isAlive()) {
                operation->on (*component)(message.text);
                return true;
            }
        }
    }
    return false;
}

} // namespace

void sendMessage(std::string object, std::string operation, std::string text) {
    std::lock_guard lock(mutex);
    waiting.push_back({std::move(object), std::move(operation), std::move(text)});
}

void deliverMessages() {
    std::vector<Message> arrived;
    {
        // The lock covers just the swap, so an operation may call sendMessage itself. Its message
        // waits for the next delivery.
        std::lock_guard lock(mutex);
        arrived.swap(waiting);
    }
    for (const Message& message : arrived) {
        try {
            if (!deliver(message)) {
                logError(fmt::format("nobody receives the message \"{}\" to \"{}\"",
                                     message.operation, message.object));
            }
        } catch (...) {
            // One failing receiver doesn't stop the rest of the batch.
            logFailure(std::current_exception());
        }
    }
}

void dropMessages() {
    std::lock_guard lock(mutex);
    waiting.clear();
}

} // namespace engine
