#pragma once

#include <string>

// Tells the player something in the message pop-up. "OK" takes it away.
void Notice(std::string text);
