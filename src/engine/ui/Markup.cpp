/*
 * Turns text with markup into UTF-16 text and a list of parts, and also escapes, cuts or takes
 * over text as it is. The parser eats its input from the front and gathers readable characters in
 * `_pending`. Whenever the look changes, EndPart turns them into a part with the look on top of
 * the stack of open tags, so it has to run before that stack is touched.
 */
#include "engine/ui/Markup.h"

#include "engine/core/Fields.h"
#include "engine/core/Unicode.h"
#include "engine/ui/Fonts.h"

#include <array>
#include <utility>

namespace engine {

namespace {

constexpr std::array<std::pair<std::string_view, char>, 3> Entities{
    {{"&amp;", '&'}, {"&lt;", '<'}, {"&gt;", '>'}}};

constexpr std::size_t LongestTag = 1000; // links may be long

class Parser {
public:
    Parser(std::string_view text, const Font& font) : _rest(text) {
        // The bottom entry is the look outside of tags. Close doesn't remove it, so there is a
        // look on top at any time.
        _open.push_back({"", {0, &font, std::nullopt, -1}});
    }

    StyledText Run() {
        while (!_rest.empty()) {
            Take(std::min(_rest.find_first_of("<&"), _rest.size()));
            // What is neither tag nor entity gives up one character as plain text. This also
            // guarantees that the loop moves on.
            if (!_rest.empty() && !ReadTag() && !ReadEntity()) Take(1);
        }
        EndPart();
        return std::move(_result);
    }

private:
    struct Open {
        std::string_view tag;
        // The complete look, with that of the outer tags merged in: closing a tag just uncovers
        // the entry below.
        StyledText::Part look;
    };

    void Take(std::size_t bytes) {
        _pending += _rest.substr(0, bytes);
        _rest.remove_prefix(bytes);
    }

    void EndPart() {
        _result.text += ToUtf16(std::exchange(_pending, {}));
        const std::size_t begin = _result.parts.empty() ? 0 : _result.parts.back().end;
        // Nothing was added since the last part, as between two tags in a row. Empty parts are not
        // stored.
        if (_result.text.size() == begin) return;
        _result.parts.push_back(_open.back().look);
        _result.parts.back().end = _result.text.size();
    }

    bool ReadEntity() {
        for (const auto& [entity, character] : Entities) {
            if (!_rest.starts_with(entity)) continue;
            // The character goes straight to the pending text and isn't read again, so an escaped
            // "&" can't start another entity.
            _pending += character;
            _rest.remove_prefix(entity.size());
            return true;
        }
        return false;
    }

    bool ReadTag() {
        if (_rest.front() != '<') return false;
        // The first '>' ends the tag, even inside quotes. If there is none within the limit, the
        // '<' is shown as text.
        const auto end = _rest.substr(0, LongestTag).find('>');
        if (end == _rest.npos) return false;
        std::string_view tag = _rest.substr(1, end - 1);
        if (!(tag.starts_with('/') ? Close(tag.substr(1)) : Begin(tag))) return false;
        _rest.remove_prefix(end + 1);
        return true;
    }

    bool Close(std::string_view tag) {
        // Goes from the innermost tag outwards and stops before the bottom entry.
        for (std::size_t i = _open.size(); i-- > 1;) {
            if (_open[i].tag != tag) continue;
            EndPart();
            // Tags that were opened inside end with it.
            _open.resize(i);
            return true;
        }
        // A stray closing tag isn't shown.
        return tag == "b" || tag == "color" || tag == "font" || tag == "link";
    }

    bool Begin(std::string_view tag) {
        if (tag == "br") {
            _pending += '\n';
            return true;
        }
        const auto equals = tag.find('=');
        std::string_view value = equals == tag.npos ? "" : tag.substr(equals + 1);
        if (value.size() >= 2 && value.front() == '"' && value.back() == '"') {
            value = value.substr(1, value.size() - 2);
        }
        tag = tag.substr(0, equals);
        // Works on a copy, so that a tag that Apply refuses leaves the stack as it was and is
        // shown as text.
        StyledText::Part look = _open.back().look;
        if (!Apply(tag, value, look)) return false;
        EndPart();
        _open.push_back({tag, look});
        return true;
    }

    bool Apply(std::string_view tag, std::string_view value, StyledText::Part& look) {
        if (tag == "b" && value.empty()) {
            // A font without a bold one stays as it is, but the tag still counts as open and its
            // closing tag finds it.
            if (look.font->bold) look.font = look.font->bold;
        } else if (tag == "color") {
            Color color;
            if (!ReadField(value, color)) return false;
            look.color = color;
        } else if (tag == "font") {
            look.font = &Fonts::Get().Find(value);
        } else if (tag == "link" && !value.empty()) {
            // The index of the entry that the next line adds. Two links with the same value get
            // separate entries.
            look.link = static_cast<int>(_result.links.size());
            _result.links.emplace_back(value);
        } else {
            return false;
        }
        return true;
    }

    std::string_view _rest;
    std::string _pending;
    std::vector<Open> _open;
    StyledText _result;
};

} // namespace

StyledText ParseMarkup(std::string_view text, const Font& font) {
    return Parser(text, font).Run();
}

StyledText PlainText(std::string_view text, const Font& font) {
    StyledText result{ToUtf16(text), {}, {}};
    if (!result.text.empty()) result.parts.push_back({result.text.size(), &font, std::nullopt, -1});
    return result;
}

void Cut(StyledText& text, std::size_t length) {
    if (text.text.size() <= length) return;
    text.text.resize(length);
    text.text += u'…';
    // Drops the parts that begin at or after the cut; the last one left takes the "…". With ends
    // 3, 8 and 12 and a length of 8, the third part goes and the second now ends at 9.
    while (text.parts.size() > 1 && text.parts[text.parts.size() - 2].end >= length) {
        text.parts.pop_back();
    }
    text.parts.back().end = text.text.size();
}

std::string EscapeMarkup(std::string_view text) {
    std::string escaped;
    escaped.reserve(text.size());
    for (char character : text) {
        // '<' and '&' are enough: a '>' has no meaning without a '<' before it.
        if (character == '<') {
            escaped += "&lt;";
        } else if (character == '&') {
            escaped += "&amp;";
        } else {
            escaped += character;
        }
    }
    return escaped;
}

} // namespace engine
