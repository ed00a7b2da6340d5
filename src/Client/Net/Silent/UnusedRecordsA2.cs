/// <summary>
/// Records with the commands 0xA200 to 0xA2FF, about several requests, such as trucks and voice chat. They exist in the protocol, but no feature
/// of this client uses them.
/// </summary>
public static class UnusedRecordsA2
{
    public class HA201_tagPyCanSummonTruckLV : GameNetPackBasic
    {
        [BYTE] public short TruckLV;
    }

    [Wrapped(0x03FE)]
    public class CA201_tagCMQueryNPCShopItem : GameNetPackBasic
    {
        [DWORD] public uint NPCShopID;
    }

    public class HA203_tagPyTruckMode : GameNetPackBasic
    {
        [BYTE] public short TruckMode;
    }

    public class HA204_tagPyAutoTruckState : GameNetPackBasic
    {
        [BYTE] public short State, Result;
    }

    public class HA205_tagIsTruckDestroy : GameNetPackBasic
    {
        [BYTE] public short IsDestroy;
    }

    public class HA206_tagMCBloodStoneInfo : GameNetPackBasic
    {
        [DWORD] public int BloodStoneId, BloodStoneCnt, BloodValue;
    }

    public class HA207_tagMCBloodTrainResult : GameNetPackBasic
    {
        [BYTE] public short Result;
    }

    [Wrapped(0x03FE)]
    public class CA226_tagCMVoiceChat : GameNetPackBasic
    {
        [BYTE] public byte ChannelType, TargetNameLen;
        [Chars(nameof(TargetNameLen))] public string TargetName;
        [DWORD] public uint TargetID;
        [WORD] public ushort Len;
        [BYTE(nameof(Len))] public byte[] Content;
    }

    [Wrapped(0x03FE)]
    public class CA228_tagCMQueryFamilyBossHurt : GameNetPackBasic
    {
        [DWORD] public uint ObjID, NPCID;
        [BYTE] public byte QueryType;
    }
}
