/// <summary>Records about requests that came later that this client neither hears nor sends.</summary>
public static class SilentRecordsB2
{
    public class HB201_tagMergeWarRegisterState : GameNetPackBasic
    {
        [BYTE] public short RegisterState;
    }

    public class HB202_tagServerPlayerReward : GameNetPackBasic
    {
        [DWORD] public int RewardListLen;
        /// <summary>
        /// The length field is a four-byte number here, not the single byte that most names in
        /// these records use, so the text can be longer than 255 bytes. It is also signed in
        /// memory, and the text starts 4 bytes into the fields.
        /// </summary>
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

    /// <summary>
    /// 0x03FE is not one of the two wrappers that TransPack opens.
    /// </summary>
    [Wrapped(0x03FE)]
    public class CB201_tagPyCMUseDienstgrad : GameNetPackBasic
    {
        [DWORD] public uint GradID;
        [BYTE] public byte State;
    }
}
