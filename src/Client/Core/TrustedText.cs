using System.Text;

/// <summary>
/// Checks downloaded texts that decide which files are loaded and run. A text is accepted only if it is signed with the publisher's key or came
/// over HTTPS.
/// </summary>
static class TrustedText
{
    /// <summary>Returns the text without its signature line, or null if it can't be trusted.</summary>
    /// <param name="overHttps">True if the text, and the URL that it was loaded from, both came over HTTPS.</param>
    internal static string? Verify(string name, string text, bool overHttps)
    {
        if (PatchSignature.Verify(Encoding.UTF8.GetBytes(text), OutsideServices.Get().publicKey) is { } signed) return signed;
        if (overHttps) return PatchSignature.RemoveSignature(text);
        LogBook.Error("{0} is neither signed for this game nor came over https; it is not used", name);
        return null;
    }

    internal static bool IsHttps(string url) => url.StartsWith("https://", StringComparison.OrdinalIgnoreCase);
}
