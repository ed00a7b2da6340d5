/// <summary>Helpers that write texts into the labels of the details windows.</summary>
static class TipText
{
    internal static void Write(this Label? label, string? text) { if (label.IfAlive() is { } live) live.Text = text ?? ""; }
    internal static void Write(this Label? label, IEnumerable<string> lines) => Write(label, string.Join("\r\n", lines));

    internal static void Write(this Label? label, string text, Tint colour)
    {
        if (label.IfAlive() is not { } live) return;
        (live.Text, live.Colour) = (text, colour);
    }

    /// <summary>
    /// Writes a text that contains a name, such as "Jade Staff +12". If it is too wide for the label, the name is shortened, so that the level
    /// behind it stays visible.
    /// </summary>
    internal static void WriteAround(this Label? label, string name, Func<string, string> addLevel, Tint colour)
    {
        if (label.IfAlive() is not { } live) return;
        (live.Text, live.Colour) = (addLevel(name), colour);
        for (int length = name.Length - 1; length > 0 && !live.Fits; length--)
            live.Text = addLevel(name[..length].TrimEnd() + "…");
    }

    /// <summary>Height that the text would need in this label.</summary>
    internal static float GetHeight(this Label? label, string text)
    {
        if (label.IfAlive() is not { } live) return 0;
        live.Text = text;
        return live.PreferredHeight;
    }

    internal static string Describe(Int2 property) => PlayerPropertyConfig.GetFullDescription(property);
    internal static string GetName(int property) => PlayerPropertyConfig.Get(property)?.Name ?? "";
    internal static string GetMultiline(string key, params object?[] values) => UIHelper.ReplaceNewLine(Language.Get(key, values));
    /// <summary>Green if the requirement is met, red if it isn't.</summary>
    internal static Tint GetRequirementColour(bool isMet) => UIHelper.GetUIColor(isMet ? TextColType.Green : TextColType.Red);
}
