// How the hero grows.

/// <summary>The average level of the server's heroes, and how much faster those below it learn.</summary>
public class HA335_tagPyMCWorldAverageLv : GameNetPackBasic
{
    [WORD] public ushort WorldLv;
    [DWORD] public uint ExpRate;
}

/// <summary>Whether the hero has had his reward for downloading everything: 1 when he has.</summary>
public class HA319_tagMCPackDownloadRecord : GameNetPackBasic
{
    [BYTE] public byte Record;
}
