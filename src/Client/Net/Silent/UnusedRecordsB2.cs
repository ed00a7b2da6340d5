/// <summary>
/// Records with the commands 0xB200 to 0xB2FF, about merged servers and titles. They exist in the protocol, but no feature of this client uses
/// them.
/// </summary>
public static class UnusedRecordsB2
{
    public class HB201_tagMergeWarRegisterState : GameNetPackBasic
    {
        [BYTE] public short RegisterState;
    }

    public class HB202_tagServerPlayerReward : GameNetPackBasic
    {
        [DWORD] public int RewardListLen;
        [Chars(nameof(RewardListLen))] public string RewardList;
    }

    public class HB203_tagMergeWarRegisterTime : GameNetPackBasic
    {
        [Double] public double CDTime;
    }

    public class HB204_tagPlayerActionDataTime : GameNetPackBasic
    {
        [DWORD] public int DataTimeStrLen;
        [Chars(nameof(DataTimeStrLen))] public string DataTimeStr;
    }

    public class HB205_tagMergeWorshipInfo : GameNetPackBasic
    {
        [BYTE] public short WorshipCnt;
    }

    [Wrapped(0x03FE)]
    public class CB201_tagPyCMUseDienstgrad : GameNetPackBasic
    {
        [DWORD] public uint GradID;
        [BYTE] public byte State;
    }
}
