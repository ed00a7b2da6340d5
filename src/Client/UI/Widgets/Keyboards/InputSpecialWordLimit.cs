using System.Globalization;

namespace Vexal.UI;

/// <summary>Doesn't allow symbols, emoji and line breaks in the input field of the same object, and optionally no spaces.</summary>
public class InputSpecialWordLimit : Component
{
    bool m_SpaceLimit;

    protected override void OnCreated() { if (Get<TextEntry>() is { } entry) entry.Filter = OnValidateInput; }

    public char OnValidateInput(string text, int charIndex, char addedChar) => CharUnicodeInfo.GetUnicodeCategory(addedChar) switch
    {
        UnicodeCategory.Surrogate or UnicodeCategory.OtherSymbol or UnicodeCategory.OtherNumber or UnicodeCategory.MathSymbol or UnicodeCategory.OtherNotAssigned => '\0',
        UnicodeCategory.SpaceSeparator when m_SpaceLimit => '\0',
        _ => addedChar == '\n' ? '\0' : addedChar,
    };
}
