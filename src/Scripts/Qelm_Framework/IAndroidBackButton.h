#pragma once

// A screen that reacts to the device's back key.
class IAndroidBackButton {
public:
    virtual ~IAndroidBackButton() = default;

    // Returns true if the screen has used the key. No other screen is asked then.
    virtual bool OnAndroidBackButtonPressed() = 0;
};
