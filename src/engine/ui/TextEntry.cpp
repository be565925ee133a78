/*
 * Lets the player edit one line of plain text that Label lays out and draws. BeginTyping()
 * registers this entry with the interface and subscribes it to the input's events, OnText() and
 * OnKey() turn those into Replace() and MoveCaret() calls, and EndTyping() undoes the
 * registration. Offsets such as the caret count UTF-16 units, so each edit converts the text,
 * changes it and converts it back to UTF-8. Drawing and clicks both measure with Inside(), Shift()
 * and PlaceOfCaret().
 */
#include "engine/ui/TextEntry.h"

#include "engine/core/Fields.h"
#include "engine/core/Unicode.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Painter.h"
#include "engine/ui/RectTransform.h"

#include <algorithm>
#include <cmath>

namespace engine {

ENGINE_COMPONENT(TextEntry);

static constexpr float BlinkSeconds = 0.5f;

TextEntry::TextEntry() {
    SetTouchable(true);
    SetWrap(false);
}

void TextEntry::Fields(FieldList& f) {
    Label::Fields(f);
    f("placeholder", _placeholder)("limit", _limit)("password", _password);
    f("interactable", _interactable)("padding", _padding);
}

// --- Text ---

void TextEntry::SetText(std::string_view text) {
    // Replacing the whole old text through Replace() applies the same filter, limit and
    // ValueChanged event as typing does, and leaves the caret behind the new text.
    const std::u16string all = ToUtf16(this->text());
    Replace(0, all.size(), ToUtf16(text));
}

void TextEntry::SetPlaceholder(std::string_view text) {
    _placeholder = text;
    TextChanged();
}

void TextEntry::SetLimit(int characters) {
    // A text that is already longer stays as it is: the limit counts only when Replace() adds
    // something.
    _limit = characters;
}

void TextEntry::SetInteractable(bool interactable) {
    Change(_interactable, interactable);
    if (!interactable) EndTyping();
}

// Puts in as much of `by` as the limit allows, leaving out line breaks and the like.
void TextEntry::Replace(std::size_t from, std::size_t to, std::u16string_view by) {
    std::u16string all = ToUtf16(text());
    // Erasing comes first, so that the characters being replaced make room for new ones. With a
    // limit of 12 and 10 characters left, a pasted "abcde" goes in as "ab".
    all.erase(from, to - from);
    std::u16string added;
    std::ranges::copy_if(by, std::back_inserter(added), [](char16_t c) { return c >= u' '; });
    std::size_t end = 0;
    for (int room = _limit - int(CountCharacters(all)); room > 0 && end < added.size(); --room) {
        end = NextCharacter(added, end);
    }
    all.insert(from, added, 0, end);
    // The caret ends behind what was put in, or at `from` if nothing was. It moves even when the
    // text turns out the same and no event is raised.
    MoveCaret(from + end);

    const std::string result = ToUtf8(all);
    if (result == text()) return;
    SetPlainText(result);
    ValueChanged.Invoke();
}

StyledText TextEntry::Styled(const Font& font) const {
    if (text().empty()) {
        StyledText faded = PlainText(_placeholder, font);
        for (StyledText::Part& part : faded.parts) {
            part.color = color();
            part.color->a *= 0.45f;
        }
        return faded;
    }
    if (!_password) return PlainText(text(), font);
    std::string dots;
    // One dot for each character, not for each UTF-16 unit; ShownCaret() counts in the same way,
    // so the caret matches the dots.
    for (std::size_t i = CountCharacters(ToUtf16(text())); i > 0; --i) {
        dots += "•";
    }
    return PlainText(dots, font);
}

// --- Typing ---

void TextEntry::BeginTyping() {
    if (_typing || !_interactable || !object().isActive()) return;
    Interface& interface = world().System<Interface>();
    // The other entry must end before this one registers, because its EndTyping() sets the
    // interface's `_typing` to null and takes away the text place.
    if (TextEntry* other = interface.typing()) other->EndTyping();
    interface._typing = this;
    _typing = true;
    // The flag may still be set from the tap that ended the last typing, and would let the next
    // release end this one.
    _touchedElsewhere = false;
    MoveCaret(ToUtf16(text()).size());

    Input& input = world().System<Input>();
    input.TextEntered += {this, &TextEntry::OnText};
    input.KeyPressed += {this, &TextEntry::OnKey};
    input.Touched += {this, &TextEntry::OnTouched};
    const auto* place = GetComponent<RectTransform>();
    input.SetTextPlace(place ? place->ScreenRect() : Rect());
    Selected.Invoke();
    KeyboardChanged.Invoke(KeyboardStatus::Visible);
}

void TextEntry::EndTyping(KeyboardStatus why) {
    if (!_typing) return;
    // Cleared before any event is raised, so that a listener that calls EndTyping() again returns
    // at once.
    _typing = false;
    world().System<Interface>()._typing = nullptr;
    Input& input = world().System<Input>();
    input.TextEntered -= {this, &TextEntry::OnText};
    input.KeyPressed -= {this, &TextEntry::OnKey};
    input.Touched -= {this, &TextEntry::OnTouched};
    input.SetTextPlace(std::nullopt);
    Changed();
    // A listener of Deselected may destroy this entry, so the reference is checked before another
    // member is used.
    const Ref<TextEntry> self = this;
    Deselected.Invoke();
    if (self) KeyboardChanged.Invoke(why);
}

void TextEntry::OnClick(const Pointer& pointer) {
    BeginTyping();
    const auto* place = GetComponent<RectTransform>();
    if (!_typing || !place || text().empty()) return;
    const Rect inside = Inside(SpotOf(object()).rect());
    // PlaceOfCaret() measures the text unshifted, so the shift is taken off the tap: with a shift
    // of -40, a tap at 100 looks for the caret place nearest to 140.
    const float x = place->FromScreen(pointer.position).x - Shift(inside);
    const std::u16string all = ToUtf16(text());
    std::size_t nearest = 0;
    const auto distance = [&](std::size_t at) { return std::abs(PlaceOfCaret(at, inside).x - x); };
    // Tries each character boundary, since in mixed directions the places need not rise with the
    // offset.
    for (std::size_t at = 0; at < all.size();) {
        at = NextCharacter(all, at);
        if (distance(at) < distance(nearest)) nearest = at;
    }
    MoveCaret(nearest);
}

// A tap elsewhere ends typing, but only after the element that it hit has reacted.
void TextEntry::OnTouched(const Touch& touch) {
    const auto* place = GetComponent<RectTransform>();
    if (touch.phase == Touch::Phase::Began) {
        // Only where the touch began counts: dragging out of the field does not end typing.
        _touchedElsewhere = !place || !place->ScreenRect().Contains(touch.position);
    } else if (touch.phase == Touch::Phase::Ended && _touchedElsewhere) {
        EndTyping();
    }
}

void TextEntry::OnText(const std::string& text) {
    if (_typing) Replace(_caret, _caret, ToUtf16(text));
}

void TextEntry::OnKey(Key key) {
    if (!_typing) return;
    const std::u16string all = ToUtf16(text());
    // With "abcd" and the caret at 3, Backspace erases from 2 to 3 and leaves the caret at 2;
    // Delete erases from 3 to 4 and the caret stays.
    const std::size_t before = PreviousCharacter(all, _caret), after = NextCharacter(all, _caret);
    switch (key) {
    case Key::Backspace:
        return Replace(before, _caret, {});
    case Key::Delete:
        return Replace(_caret, after, {});
    case Key::Left:
        return MoveCaret(before);
    case Key::Right:
        return MoveCaret(after);
    case Key::Home:
    case Key::Up:
        return MoveCaret(0);
    case Key::End:
    case Key::Down:
        return MoveCaret(all.size());
    case Key::Back:
        world().System<Input>().Take(key); // it closes the keyboard, not the screen
        return EndTyping(KeyboardStatus::Canceled);
    case Key::Enter:
        return EndTyping(KeyboardStatus::Done);
    case Key::Tab:
        return;
    }
}

void TextEntry::MoveCaret(std::size_t to) {
    _caret = to;
    _sinceMoved = 0;
    Changed();
}

void TextEntry::OnUpdate() {
    if (!_typing) return;
    const int before = static_cast<int>(_sinceMoved / BlinkSeconds);
    _sinceMoved += world().deltaTime();
    // Asks for a redraw only when the caret turns on or off, as when the time goes from 0.49 to
    // 0.51 seconds.
    if (static_cast<int>(_sinceMoved / BlinkSeconds) != before) Changed();
}

// --- Drawing ---

Rect TextEntry::Inside(const Rect& rect) const {
    // The y axis points up, so the bottom padding is added to the minimum and the top padding is
    // taken off the maximum.
    return {rect.min + Vec2(_padding.x, _padding.w), rect.max - Vec2(_padding.z, _padding.y)};
}

// The caret's position in the text that is shown.
std::size_t TextEntry::ShownCaret(std::size_t caret) const {
    // The placeholder is what is shown now, and the caret stands before it.
    if (text().empty()) return 0;
    const std::u16string all = ToUtf16(text());
    caret = std::min(caret, all.size());
    return _password ? CountCharacters(std::u16string_view(all).substr(0, caret)) : caret;
}

// The foot of the caret, before the text is shifted.
Vec2 TextEntry::PlaceOfCaret(std::size_t caret, const Rect& inside) const {
    const Fitted& fitted = FitInto(inside.Size());
    const Vec2 start = StartOf(fitted, 0, inside);
    const std::size_t shown = ShownCaret(caret);
    const TextLines::Glyph* nearest = nullptr; // the last that begins at the caret or before
    // The glyphs are in the order in which they are seen, so all are searched for the greatest
    // position.
    for (const TextLines::Glyph& glyph : fitted.lines.glyphs) {
        if (glyph.at <= shown && (!nearest || glyph.at > nearest->at)) nearest = &glyph;
    }
    if (!nearest) return start;
    // The caret stands at the right edge behind a left-to-right glyph or before a right-to-left
    // one, else at the left edge. Behind "abc", with advances of 0.5 em at size 20, it is at (1 +
    // 0.5) * 20 = 30.
    const bool behind = nearest->at < shown, toLeft = nearest->level % 2 == 1;
    return start + Vec2(nearest->x + (behind != toLeft ? nearest->advance : 0), 0) * fitted.size;
}

// How far a text that is too long is shifted: to show the caret, or its beginning if nobody types.
float TextEntry::Shift(const Rect& inside) const {
    const Fitted& fitted = FitInto(inside.Size());
    const float width = fitted.lines.width * fitted.size, room = inside.Size().x;
    if (width <= room) return 0;
    const float left = StartOf(fitted, 0, inside).x;
    const float toBeginning = inside.min.x - left;
    if (!_typing) return toBeginning;
    const float caret = PlaceOfCaret(_caret, inside).x + toBeginning;
    // Keeps 4 units free beside the caret. If the inside spans 16 to 384 and the caret would be at
    // 500, the text moves by a further -120 and the caret shows at 380.
    return toBeginning - std::max(0.0f, caret + 4 - inside.max.x);
}

void TextEntry::Draw(Painter& painter, const Rect& rect) const {
    const Painter::State before = painter.state;
    const Rect inside = Inside(rect);
    if (inside.Size().x <= 0 || inside.Size().y <= 0) return;
    // The 3 extra units on each side leave room for the caret bar at the very edge of the text.
    painter.ClipTo({{inside.min.x - 3, rect.min.y}, {inside.max.x + 3, rect.max.y}});
    painter.state.place = painter.state.place * Affine{{1, 0}, {0, 1}, {Shift(inside), 0}};
    if (!_interactable) painter.state.tint.a *= 0.5f;
    Label::Draw(painter, inside);

    const bool lit = static_cast<int>(_sinceMoved / BlinkSeconds) % 2 == 0;
    if (_typing && lit) {
        const float size = FitInto(inside.Size()).size;
        // The painter is already shifted, so the unshifted place is right here.
        const Vec2 foot = PlaceOfCaret(_caret, inside);
        ShapeStyle bar;
        bar.fill = color();
        bar.radius = 1;
        painter.Shape({foot + Vec2(-1, -0.2f * size), foot + Vec2(1.5f, 0.85f * size)}, bar);
    }
    painter.state = before;
}

} // namespace engine
