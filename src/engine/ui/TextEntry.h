#pragma once

#include "engine/input/Input.h"
#include "engine/ui/Label.h"

namespace engine {

// The device's keyboard is shown, or was closed: by "done" or enter, by the back key, or by a tap
// elsewhere.
NAMED_ENUM(KeyboardStatus, Visible, Done, Canceled, LostFocus);

// A line that the player types into. A tap brings up the device's keyboard; a tap elsewhere, enter
// and the back key end typing.
//
//     <object name="_inputField"><RectTransform size="400 64"/><Shape style="field"/>
//         <TextEntry style="body" placeholder="Your name" limit="12"/></object>
class TextEntry : public Label, public PointerEvents {
public:
    TextEntry();
    void Fields(FieldList& f) override;

    Event<> ValueChanged;                  // the text has changed, by typing or by SetText()
    Event<> Selected;                      // typing begins
    Event<> Deselected;                    // typing has ended
    Event<KeyboardStatus> KeyboardChanged; // raised after the two above

    // Plain text, like text(): what was typed, never markup.
    void SetText(std::string_view text);
    void SetPlaceholder(std::string_view text);
    void SetLimit(int characters);

    void SetInteractable(bool interactable);

    bool isTyping() const { return _typing; }
    void BeginTyping();
    void EndTyping(KeyboardStatus why = KeyboardStatus::LostFocus);

    void OnClick(const Pointer& pointer) override;
    void Draw(Painter& painter, const Rect& rect) const override;

protected:
    void OnUpdate() override;
    void OnDisabled() override { EndTyping(); }
    StyledText Styled(const Font& font) const override;

private:
    void OnText(const std::string& text);
    void OnKey(Key key);
    void OnTouched(const Touch& touch);
    void Replace(std::size_t from, std::size_t to, std::u16string_view by);
    void MoveCaret(std::size_t to);

    Rect Inside(const Rect& rect) const;
    std::size_t ShownCaret(std::size_t caret) const;
    Vec2 PlaceOfCaret(std::size_t caret, const Rect& inside) const;
    float Shift(const Rect& inside) const;

    std::string _placeholder;
    int _limit = 500; // characters
    bool _password = false;
    bool _interactable = true;
    Vec4 _padding{16, 0, 16, 0}; // left, top, right, bottom

    bool _typing = false;
    std::size_t _caret = 0; // in UTF-16 units
    float _sinceMoved = 0;  // seconds since the caret moved: it blinks from then on
    bool _touchedElsewhere = false;
};

} // namespace engine
