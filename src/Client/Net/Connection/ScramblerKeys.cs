/// <summary>
/// Keys for <see cref="GameNetEncode"/>. Client and server must be built with the same ones; they can be changed for private servers. The
/// scrambling only hides the content from a quick look and is no encryption.
/// </summary>
public static class ScramblerKeys
{
    const uint TableSeed = 0x5EED1E57, ReceiveSeed = 0x0DDBA115;

    /// <summary>Also the version number of the client's records, which is sent first on each connection.</summary>
    public const uint Mask = 0x09267FB4;
    public const int FirstIndex = 387;
    public const byte Constant = 0x5A;

    public static readonly int[] Table = [.. GenerateWords(TableSeed).Take(1024).Select(word => (int)word)];
    public static readonly byte[] Receive = [.. GenerateWords(ReceiveSeed).Take(59).Select(word => (byte)(word >> 11))];

    static IEnumerable<uint> GenerateWords(uint state)
    {
        while (true)
        {
            state = state * 1664525 + 1013904223;
            yield return BitOperations.RotateLeft(state ^ state >> 15, 9) * 0x9E3779B1;
        }
    }
}
