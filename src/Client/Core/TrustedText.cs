using System.Text;

/// <summary>
/// Texts from the network that decide what is loaded and run. One counts only when it is signed with the maker's key, or came
/// over a connection that nobody else can write on.
/// </summary>
static class TrustedText
{
    /// <summary>Without the signature's own line; null when nobody vouches for it.</summary>
    /// <param name="overHttps">It came over https, and so did the address that it came from.</param>
    internal static string? Open(string name, string text, bool overHttps)
    {
        if (PatchSignature.Open(Encoding.UTF8.GetBytes(text), OutsideServices.Get().publicKey) is { } signed) return signed;
        if (overHttps) return PatchSignature.Strip(text);
        LogBook.Error("{0} is neither signed for this game nor came over https; it is not used", name);
        return null;
    }

    internal static bool IsHttps(string url) => url.StartsWith("https://", StringComparison.OrdinalIgnoreCase);
}
