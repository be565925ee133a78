/*
 * Turns a provider type's enum name into lower case, so that APPLE gives "apple".
 */
#include "startup/AbstractProvider.h"

std::string ProviderTypeToString(ProviderType providerType) {
    std::string name = engine::EnumName(providerType);
    for (char& letter : name) {
        if (letter >= 'A' && letter <= 'Z') letter = static_cast<char>(letter - 'A' + 'a');
    }
    return name;
}
