/// <summary>
/// Records with the commands 0xA000 to 0xA0FF, about several features, such as training, rewards and guilds. They exist in the protocol, but no
/// feature of this client uses them.
/// </summary>
public static class UnusedRecordsA0
{
    public class HA001_tagPyMCPlayerExpRate : GameNetPackBasic
    {
        [DWORD] public int SysExpRate, VipExpRate, CaromExpRate, FightExpRate, ActionExpRate, WorldAverageExpRate;
    }

    public class HA002_tagPyMCAllJMInfo : GameNetPackBasic
    {
        [BYTE] public ushort JMType0, JMType1, JMType2, JMType3, JMType4, JMType5, JMType6, JMType7, JMType8;
        [WORD] public short JMBaseSumCnt;
        [BYTE] public ushort CDQueueCount, OperType;
        [Many(nameof(CDQueueCount))] public tagJMCDQueueInfo[] JMCDQueueInfo;
        public int ExAttr9 => JMType0 / 8;

        public class tagJMCDQueueInfo
        {
            [Double] public double CDTime;
            [BYTE] public short Star;
        }
    }

    public class HA003_tagPyMCTaskGiveItem : GameNetPackBasic
    {
        [BYTE] public short Type;
        [DWORD] public int ID;
    }

    public class HA004_tagPyMapSignPointCount : GameNetPackBasic
    {
        [Int] public int Count;
    }

    public class HA005_tagPyMCBuyZhenqi : GameNetPackBasic
    {
        [Int] public int RemainCount;
    }

    public class HA006_tagPyXueWeiCdCnt : GameNetPackBasic
    {
        [Int] public int Count;
    }

    public class HA007_tagNewPlayerGift : GameNetPackBasic
    {
        [BYTE] public int Count;
        [Many(nameof(Count))] public tagNewPlayerGiftInfo[] NewPlayerGift;

        public class tagNewPlayerGiftInfo
        {
            [DWORD] public int ItemId;
            [BYTE] public short ItemCount;
        }
    }

    [Wrapped(0x1801)]
    public class CA007_tagGCFBLinePlayerCnt : GameNetPackBasic
    {
        [DWORD] public uint MapID;
        [BYTE] public byte Count;
        [Many(nameof(Count))] public tagGCFBLineInfo[] LiineInfoList;

        public struct tagGCFBLineInfo
        {
            [BYTE] public byte FBLineID;
            [WORD] public ushort PlayerCnt;
        }
    }

    public class HA008_tagReceiveSalaryCnt : GameNetPackBasic
    {
        [BYTE] public short Count;
    }

    public class HA009_tagPlayerFBPassRecInfo : GameNetPackBasic
    {
        [BYTE] public ushort Count;
        [WORD] public short MapID;
        [Many(nameof(Count))] public tagPlayerFBPassRec[] PlayerFBPassRec;

        public class tagPlayerFBPassRec
        {
            [BYTE] public short Type;
            [Double] public double PassTime;
        }
    }

    public class HA010_tagFBPassSate : GameNetPackBasic
    {
        [DWORD] public int MapID;
        [BYTE] public short FBPassSate;
    }

    public class HA011_tagRequestAddFamily : GameNetPackBasic
    {
        [BYTE] public ushort RequestCount;
        [Many(nameof(RequestCount))] public tagPyRequestAddFamilyInfo[] RequestAddFamilyInfo;

        public class tagPyRequestAddFamilyInfo
        {
            [DWORD] public int RequestFamilyID;
        }
    }

    public class HA012_tagCabinetLV : GameNetPackBasic
    {
        [BYTE] public ushort CabinetCnt;
        [Many(nameof(CabinetCnt))] public tagCabinetLVInfo[] CabinetLVInfo;

        public class tagCabinetLVInfo
        {
            [BYTE] public short CabinetType, CabinetLV;
        }
    }

    public class HA013_tagCabinetExp : GameNetPackBasic
    {
        [DWORD] public int EXP;
    }

    public class HA014_tagSeekTreasureInfo : GameNetPackBasic
    {
        [BYTE] public ushort SeekTreasureLVCnt;
        [Many(nameof(SeekTreasureLVCnt))] public tagSeekTreasure[] SeekTreasureInfo;

        public class tagSeekTreasure
        {
            [BYTE] public short EnableState, BuyState;
            [WORD] public short BuyCount;
        }
    }

    public class HA015_tagSeekTreasureGratisCnt : GameNetPackBasic
    {
        [BYTE] public short GratisCnt;
    }

    public class HA016_tagSeekTreasureDebrisCnt : GameNetPackBasic
    {
        [WORD] public short DebrisCnt;
    }

    public class HA017_tagGiveActivityValueAwardInfo : GameNetPackBasic
    {
        [BYTE] public ushort Count;
        [Many(nameof(Count))] public tagGiveActivityValueAward[] ActivityValueAwardInfo;

        public class tagGiveActivityValueAward
        {
            [DWORD] public int ActivityValue;
        }
    }

    public class HA018_tagGiveSignCntAwardInfo : GameNetPackBasic
    {
        [BYTE] public ushort Count;
        [Many(nameof(Count))] public tagGiveSignCntAward[] SignAwardInfo;

        public class tagGiveSignCntAward
        {
            [DWORD] public int SignCount;
        }
    }

    public class HA019_tagSignDayInfo : GameNetPackBasic
    {
        [BYTE] public ushort Count;
        [Many(nameof(Count))] public tagSignDay[] SignDayInfo;

        public class tagSignDay
        {
            [DWORD] public int SignDay;
        }
    }

    public class HA020_tagChangeActivityValue : GameNetPackBasic
    {
        [DWORD] public int ActivityValue;
    }

    public class HA021_tagPlayerLeaveBattle : GameNetPackBasic;

    public class HA022_tagPlayerSignDayCount : GameNetPackBasic
    {
        [WORD] public short SignCount;
    }

    public class HA023_tagUpdatePlayerNameCount : GameNetPackBasic
    {
        [DWORD] public int Count;
    }

    public class HA024_tagWeaponSoulCount : GameNetPackBasic
    {
        [WORD] public short Count;
    }

    public class HA025_tagSafeLockState : GameNetPackBasic
    {
        [WORD] public short State;
    }

    public class HA026_tagOprFailBySafeLock : GameNetPackBasic
    {
        [WORD] public short FailInfo;
    }

    public class HA027_tagGetOnlineGiftResult : GameNetPackBasic
    {
        [BYTE] public short Result;
    }

    public class HA028_tagPyInviteCode : GameNetPackBasic
    {
        [BYTE] public ushort PlayerInviteCodeLen;
        [Chars(nameof(PlayerInviteCodeLen))] public string PlayerInviteCode;
    }

    public class HA029_tagKillPlayerCnt : GameNetPackBasic
    {
        [WORD] public short KillPlayerCnt, NextNeedKillCnt;
    }

    public class HA030_tagCanGetKillCntGift : GameNetPackBasic
    {
        [BYTE] public ushort GiftListStrLen;
        [Chars(nameof(GiftListStrLen))] public string CanGetGiftListStr;
    }

    public class HA031_tagKillCntGiftInfo : GameNetPackBasic
    {
        [BYTE] public ushort ItemListStrLen;
        [Chars(nameof(ItemListStrLen))] public string ItemListStr;
    }

    public class HA032_tagCanBuyFundRemainDays : GameNetPackBasic
    {
        [BYTE] public short RemainDays;
    }

    public class HA033_tagCanGetVipGiftList : GameNetPackBasic
    {
        [BYTE] public ushort GiftListStrLen;
        [Chars(nameof(GiftListStrLen))] public string CanGetGiftListStr;
    }

    public class HA034_tagCanGetGoalGift : GameNetPackBasic
    {
        [BYTE] public ushort Count;
        [Many(nameof(Count))] public tagGetStateInfo[] GetStateInfo;

        public class tagGetStateInfo
        {
            [BYTE] public short GetStateListStrLen;
            [Chars(nameof(GetStateListStrLen))] public string GetStateListStr;
        }
    }

    public class HA035_tagTotalConsumeReward : GameNetPackBasic
    {
        [BYTE] public ushort TotalConsumeStrLen;
        [Chars(nameof(TotalConsumeStrLen))] public string CanGetRewardStatusStr;
    }

    public class HA036_tagTotalCoinReward : GameNetPackBasic
    {
        [BYTE] public ushort TotalCoinStrLen;
        [Chars(nameof(TotalCoinStrLen))] public string CanGetRewardStatusStr;
    }

    public class HA037_tagCanRechargeGiftRemainDays : GameNetPackBasic
    {
        [BYTE] public short RemainDays;
    }

    public class HA038_tagConsumeDayResetCnt : GameNetPackBasic
    {
        [BYTE] public short DayResetCnt, TreasureSeries;
    }

    public class HA039_tagConsumeRemainCnt : GameNetPackBasic
    {
        [DWORD] public int RemainCnt;
    }

    public class HA040_tagConsumeOpenedTreasure : GameNetPackBasic
    {
        [DWORD] public int ItemId, ItemCount;
        [BYTE] public short BoxIndex, OpenCnt;
    }

    public class HA041_tagDayChargePrizeState : GameNetPackBasic
    {
        [BYTE] public ushort GetStateListStrLen;
        [Chars(nameof(GetStateListStrLen))] public string GetStateListStr;
        [BYTE] public short HasGotCnt;
    }

    public class HA042_tagActiveChangeGoldCnt : GameNetPackBasic
    {
        [BYTE] public short ChangeCnt;
    }

    public class HA043_tagNotifyFishingBlister : GameNetPackBasic;

    public class HA044_tagPyMCBuySilver : GameNetPackBasic
    {
        [Int] public int HasBuyCount;
    }

    public class HA045_tagPyPlayerCoinToGoldRecord : GameNetPackBasic
    {
        [DWORD] public int Money;
        [BYTE] public ushort IndentNumberLen;
        [Chars(nameof(IndentNumberLen))] public string IndentNumber;
    }

    public class HA046_tagPyPlayerPayGoldRecord : GameNetPackBasic
    {
        [BYTE] public short CostType;
        [DWORD] public int ItemID, Price;
    }

    public class HA047_tagGetUpLvGiftStatue : GameNetPackBasic
    {
        [DWORD] public int StatueValue;
    }

    public class HA048_tagTasteVip : GameNetPackBasic
    {
        [BYTE] public short tasteVipLv;
        [DWORD] public int tasteStartTime;
        [WORD] public short tasteVipTimeNum;
    }

    public class HA049_tagMCOnLineTimeTotal : GameNetPackBasic
    {
        [DWORD] public int OnLineTimeTotal, OpenPackTimeTotal;
    }

    public class HA050_tagBuyUpLvGiftStatue : GameNetPackBasic
    {
        [DWORD] public int StatueValue;
    }

    public class HA051_tagPyMCPetCampInfo : GameNetPackBasic
    {
        [BYTE] public short CampState, CampLv;
        [BYTE] public ushort CampLen;
        [Chars(nameof(CampLen))] public string PetCampIndexList;
    }

    public class HA052_tagMCPetJJCState : GameNetPackBasic
    {
        [BYTE] public short Count, MaxCount;
        [DWORD] public int CDTime;
        [BYTE] public short IsRelCD;
        [DWORD] public int Currency, EvenWin, FightLV;
    }

    public class HA053_tagMCPetJJCChallengeResult : GameNetPackBasic
    {
        [DWORD] public int Result, FightLV;
    }

    public class HA054_tagMCSendCanOpenBag : GameNetPackBasic
    {
        [BYTE] public short IsCanOpen;
    }

    public class HA056_tagCNotifyFineSoulSlotInfo : GameNetPackBasic
    {
        [BYTE] public ushort BodyLv;
        [DWORD] public int BodyExp;
        [BYTE] public ushort IsBodyOpen, AtkLv;
        [DWORD] public int AtkExp;
        [BYTE] public ushort IsAtkOpen, AgiLv;
        [DWORD] public int AgiExp;
        [BYTE] public ushort IsAgiOpen, StrLv;
        [DWORD] public int StrExp;
        [BYTE] public ushort IsStrOpen, SuperHitLv;
        [DWORD] public int SuperHitExp;
        [BYTE] public ushort IsSuperHitOpen, MissLv;
        [DWORD] public int MissExp;
        [BYTE] public ushort IsMissOpen;
    }
}
