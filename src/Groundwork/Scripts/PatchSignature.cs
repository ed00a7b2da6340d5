using System.Security.Cryptography;
using System.Text;

namespace Groundwork;

/// <summary>
/// Signs texts that decide which code runs (patches, lists of files). The signature is in the first line. The game contains the public key; the
/// publisher has the private one.
/// </summary>
public static class PatchSignature
{
    const string Mark = "signed ";
    static readonly HashAlgorithmName hash = HashAlgorithmName.SHA256;

    /// <summary>Returns the text without its signature, or null if the signature is invalid.</summary>
    /// <param name="publicKey">An elliptic-curve key in PEM format. With "" no text is accepted.</param>
    public static string? Verify(ReadOnlySpan<byte> file, string publicKey)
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

    /// <summary>Removes the signature without checking it, for texts that are trusted for another reason.</summary>
    public static string RemoveSignature(string text) => text.StartsWith(Mark, StringComparison.Ordinal) ? text[(text.IndexOf('\n') + 1)..] : text;

    public static string Sign(string text, string privateKey)
    {
        using var key = ECDsa.Create();
        key.ImportFromPem(privateKey);
        return Mark + Convert.ToBase64String(key.SignData(Encoding.UTF8.GetBytes(text), hash)) + "\n" + text;
    }

    /// <summary>Creates a new pair of keys, for operators of their own server.</summary>
    public static (string Public, string Private) CreateKeys()
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        return (key.ExportSubjectPublicKeyInfoPem(), key.ExportPkcs8PrivateKeyPem());
    }
}
