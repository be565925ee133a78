#pragma once

// When an ad is shown between the hub and a room; remote configuration may change it.
struct AdNetworkRemoteConfig {
    int version = 1;
    bool canShowInterstitialsOnPayingUser = false;
    int minSessionToShowInterstitial = 2;
    bool canShowInterstitialsEnterRoom = false;
    int firstIndexToShowInterstitialEnterRoom = 2;
    int intervalToShowInterstitialEnterRoom = 3; // 0: once, -1: always
    bool canShowInterstitialsExitRoom = false;
    int firstIndexToShowInterstitialExitRoom = 2;
    int intervalToShowInterstitialExitRoom = 3;
};
