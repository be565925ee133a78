#pragma once

// A screen that reacts to the device's back key.
class IAndroidBackButton {
public:
    virtual ~IAndroidBackButton() = default;

    // True when the key has done its work here and is offered to nobody else.
    virtual bool OnAndroidBackButtonPressed() = 0;
};
