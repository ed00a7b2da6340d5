/// <summary>Asks for a reward that is due. What the two values mean depends on its type.</summary>
[Wrapped(0x03FE)] public class CA504_tagCMPlayerGetReward : GameNetPackBasic
{
    [BYTE] public byte RewardType;
    [DWORD] public uint DataEx;
    [BYTE] public byte DataExStrLen;
    [Chars(nameof(DataExStrLen))] public string DataExStr = "";
}
