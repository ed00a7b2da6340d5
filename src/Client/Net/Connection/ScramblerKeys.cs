/// <summary>
/// The build's settings for <see cref="GameNetEncode"/>. Client and server are built with the same ones; whoever runs servers of
/// his own may change them here. They keep the stream from being read at a glance, no more: it is no encryption.
/// </summary>
public static class ScramblerKeys
{
    const uint TableSeed = 0x5EED1E57, ReceiveSeed = 0x0DDBA115;

    /// <summary>Also the version of the client's records, which opens every connection.</summary>
    public const uint Mask = 0x09267FB4;
    public const int FirstIndex = 387;
    public const byte Constant = 0x5A;

    public static readonly int[] Table = [.. Words(TableSeed).Take(1024).Select(word => (int)word)];
    public static readonly byte[] Receive = [.. Words(ReceiveSeed).Take(59).Select(word => (byte)(word >> 11))];

    static IEnumerable<uint> Words(uint state)
    {
        while (true)
        {
            state = state * 1664525 + 1013904223;
            yield return BitOperations.RotateLeft(state ^ state >> 15, 9) * 0x9E3779B1;
        }
    }
}
