#pragma once

#include <string>

// Tells the player something in the message pop-up. "OK" closes it.
void Notice(std::string text);
