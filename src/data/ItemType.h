#pragma once

#include "engine/core/Enum.h"

// Kinds of things that players own, buy, earn or are asked for. The server uses the same numbers.
NAMED_ENUM(ItemType, OBJECT, COMPONENT, COLOR, TEXTURE, STICKER, TASK, BANK_BUNDLE, FRIENDS,
           BODY_PARTS, ZARVEL_TRACK, EMOJI, ANIMATIONS, ROOM, TUTORIAL_MISSIONS = 100, TAG,
           SECRET_CODE, DROP_SYSTEM, NONE = 1000);

NAMED_ENUM(ObjectTypes, NORMAL, WALL, FLOOR, DOOR, CHAIR, WINDOW);
NAMED_ENUM(RareType, NORMAL, RARE);

NAMED_ENUM(BODY_SECTION, BODY, HEAD, HAIR, TOP, LEGS, SHOES, GLASSES, HATS, DRESS, ACC_EARS,
           FRANKYE);
constexpr int BodySectionCount = 11;

NAMED_ENUM(SeasonalEventId, CHESTS, HALLOWEEN, HALLOWEEN_CANDY, CHRISTMAS, CHRISTMAS_SANTA,
           SAN_VALENTIN, SAN_VALENTIN_NPC, EASTER, EASTER_NPC, NONE = 1000);

// Values of `currencyType`.
constexpr int CurrencyGold = 0;
constexpr int CurrencySilver = 1;
