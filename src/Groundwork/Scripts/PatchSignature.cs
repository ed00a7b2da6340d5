using System.Security.Cryptography;
using System.Text;

namespace Groundwork;

/// <summary>
/// Texts that decide what runs (patches, lists of files) begin with a line that signs all the rest. Only who has the private key
/// can write one; the program carries the public key.
/// </summary>
public static class PatchSignature
{
    const string Mark = "signed ";
    static readonly HashAlgorithmName hash = HashAlgorithmName.SHA256;

    /// <summary>The text without its signature; null when it was not signed with this key or was changed since.</summary>
    /// <param name="publicKey">An elliptic-curve key as PEM text; "" trusts nobody.</param>
    public static string? Open(ReadOnlySpan<byte> file, string publicKey)
    {
        int end = file.IndexOf((byte)'\n');
        if (publicKey == "" || end < 0 || !file.StartsWith("signed "u8)) return null;
        try
        {
            using var key = ECDsa.Create();
            key.ImportFromPem(publicKey);
            var signature = Convert.FromBase64String(Encoding.ASCII.GetString(file[Mark.Length..end]).Trim());
            return key.VerifyData(file[(end + 1)..], signature, hash) ? Encoding.UTF8.GetString(file[(end + 1)..]) : null;
        }
        catch (Exception failure) when (failure is FormatException or CryptographicException or ArgumentException) { return null; }
    }

    /// <summary>The text without its signature, whoever signed it: for texts that are trusted for another reason.</summary>
    public static string Strip(string text) => text.StartsWith(Mark, StringComparison.Ordinal) ? text[(text.IndexOf('\n') + 1)..] : text;

    public static string Sign(string text, string privateKey)
    {
        using var key = ECDsa.Create();
        key.ImportFromPem(privateKey);
        return Mark + Convert.ToBase64String(key.SignData(Encoding.UTF8.GetBytes(text), hash)) + "\n" + text;
    }

    /// <summary>A new pair of keys, for somebody who sets up his own server.</summary>
    public static (string Public, string Private) NewKeys()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        return (key.ExportSubjectPublicKeyInfoPem(), key.ExportPkcs8PrivateKeyPem());
    }
}
