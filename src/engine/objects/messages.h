#pragma once

#include <string>

namespace engine {

// Calls an operation that takes one text on the object of that name which is kept through scenes.
// May be called on any thread: plug-ins answer on their own. It arrives with the next frame's
// events.
void sendMessage(std::string object, std::string operation, std::string text);

// The engine loop's side.
void deliverMessages();
void dropMessages();

} // namespace engine
