/// <summary>
/// Records with the commands 0xB000 to 0xB0FF, about several features, such as cards, funds and achievements. They exist in the protocol, but no
/// feature of this client uses them.
/// </summary>
public static class UnusedRecordsB0
{
    public class HB001_tagFamilySacrificeCnt : GameNetPackBasic
    {
        /// <summary>
        /// Type is a DWORD here, while the Type of HB011 to HB014 is a single byte. The shared name
        /// does not mean a shared width.
        /// </summary>
        [DWORD] public int Type;
        [BYTE] public short FamilySacrificeCnt;
    }

    public class HB002_tagFamilySacrifice : GameNetPackBasic
    {
        [BYTE] public ushort SacrificeInfoCnt;
        [Many(nameof(SacrificeInfoCnt))] public tagFamilySacrificeInfo[] SacrificeInfo;

        /// <summary>
        /// Two values follow the name: a Double of eight bytes and a DWORD. Apart from the name, an
        /// entry takes 1 + 8 + 4 = 13 bytes.
        /// </summary>
        public class tagFamilySacrificeInfo
        {
            [BYTE] public short PlayerNameLen;
            [Chars(nameof(PlayerNameLen))] public string Name;
            /// <summary>
            /// An eight-byte floating-point value, unlike the time fields elsewhere in this class
            /// that are DWORDs, such as the Time of HB030.
            /// </summary>
            [Double] public double Time;
            [DWORD] public int Type;
        }
    }

    public class HB003_tagIsHaveFamilyWar : GameNetPackBasic
    {
        [BYTE] public short IsHaveFamilyWar;
    }

    public class HB004_tagFBPassRecInfo : GameNetPackBasic
    {
        [WORD] public short MapID;
        [BYTE] public ushort Count;
        [Many(nameof(Count))] public tagFBPassRec[] FBPassRecInfo;

        /// <summary>
        /// An entry has two texts, each with its own length byte in front. ExtraStrLen can be found
        /// only after PlayerName has been passed. The fixed part is 1 + 8 + 1 + 1 = 11 bytes.
        /// </summary>
        public class tagFBPassRec
        {
            [BYTE] public ushort PassType;
            [Double] public double PassTime;
            [BYTE] public ushort PlayerNameLen;
            [Chars(nameof(PlayerNameLen))] public string PlayerName;
            [BYTE] public ushort ExtraStrLen;
            [Chars(nameof(ExtraStrLen))] public string ExtraStr;
        }
    }

    public class HB005_tagFBRunTime : GameNetPackBasic
    {
        [Double] public double FBRunTime;
    }

    public class HB006_tagGamblingDiskInfo : GameNetPackBasic
    {
        [BYTE] public short MerchantLv, DiskIndex;
        /// <summary>
        /// A WORD after two single bytes, so it needs a declaration of its own. The fields take 4
        /// bytes together.
        /// </summary>
        [WORD] public short DiskItemSequence;
    }

    public class HB007_tagGamblingResult : GameNetPackBasic
    {
        [WORD] public short ItemIndex;
    }

    public class HB008_tagGamblingCount : GameNetPackBasic
    {
        /// <summary>
        /// A plain value: no list in this record refers to it, although other records use a field
        /// named Count to size an array.
        /// </summary>
        [WORD] public short Count;
        [DWORD] public int RewardState, LuckyCoin;
    }

    public class HB009_tagGetFavoriteAward : GameNetPackBasic
    {
        /// <summary>
        /// Marked Int and not DWORD, unlike the State of HB024, though both are C# ints. The
        /// attribute carries the wire form, so the two declarations should not be merged.
        /// </summary>
        [Int] public int State;
    }

    public class HB010_tagEquipStarLvCDQueue : GameNetPackBasic
    {
        [BYTE] public ushort CDQueueCount;
        [Many(nameof(CDQueueCount))] public tagEquipStarLvCDQueueInfo[] EquipStarLvCDQueueInfo;

        /// <summary>
        /// An entry takes 8 + 1 = 9 bytes, with the time ahead of the star. A queue of 4 entries
        /// gives 1 + 4 * 9 = 37 bytes of fields.
        /// </summary>
        public class tagEquipStarLvCDQueueInfo
        {
            [Double] public double CDTime;
            [BYTE] public short Star;
        }
    }

    public class HB011_tagOutCardsCDTime : GameNetPackBasic
    {
        [BYTE] public short Type;
        [Double] public double CDTime;
    }

    /// <summary>
    /// Differs from HB011 in the second field alone: a WORD count in place of a Double time. The
    /// leading Type byte is the same.
    /// </summary>
    public class HB012_tagOutCardsCount : GameNetPackBasic
    {
        [BYTE] public short Type;
        [WORD] public short Count;
    }

    public class HB013_tagCardsIndex : GameNetPackBasic
    {
        [BYTE] public short Type, CardsIndex;
    }

    public class HB014_tagOutCardsSucceed : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class HB015_tagBillboardRange : GameNetPackBasic
    {
        [BYTE] public short BillboardType;
        /// <summary>
        /// Follows BillboardType and sizes the list. One byte allows 255 entries at most for one
        /// record.
        /// </summary>
        [BYTE] public ushort Count;
        [Many(nameof(Count))] public tagBillboardList[] BillboardRangeInfo;

        /// <summary>
        /// The name splits the entry, so Type2 and both values move with NameLen. The fixed part is
        /// 2 + 4 + 2 + 1 + 8 = 17 bytes.
        /// </summary>
        public class tagBillboardList
        {
            [WORD] public short Order;
            [DWORD] public int ID;
            [WORD] public ushort NameLen;
            [Chars(nameof(NameLen))] public string Name1;
            [BYTE] public short Type2;
            [DWORD] public int Value1, Value2;
        }
    }

    public class HB016_tagFBJXDPassInfo : GameNetPackBasic
    {
        [DWORD] public int MaxPoint, Point;
        [BYTE] public short Tier;
    }

    public class HB017_tagFBJXDRefurbishCnt : GameNetPackBasic
    {
        [BYTE] public short RefurbishCnt;
    }

    public class HB023_tagGetJXDAwardStar : GameNetPackBasic
    {
        [BYTE] public short AwardStar;
    }

    public class HB024_tagFuncOpenState : GameNetPackBasic
    {
        [DWORD] public int State;
    }

    public class HB025_tagFamilyArrestAwardReceiveState : GameNetPackBasic
    {
        [DWORD] public int ReceiveState;
    }

    public class HB026_tagFamilyArrestOverStateInfo : GameNetPackBasic
    {
        [BYTE] public ushort Count;
        [Many(nameof(Count))] public tagFamilyArrestOverState[] ArrestOverStateInfo;

        /// <summary>
        /// OverState comes after the name, so the states of several entries cannot be read at even
        /// steps. The list has to be walked from its start.
        /// </summary>
        public class tagFamilyArrestOverState
        {
            [DWORD] public int ID;
            [WORD] public ushort NameLen;
            [Chars(nameof(NameLen))] public string Name;
            [DWORD] public int OverState;
        }
    }

    public class HB027_tagAutoPassFB : GameNetPackBasic
    {
        [DWORD] public int MapID;
        [BYTE] public short CanAutoPass;
    }

    /// <summary>
    /// Has no fields, so nothing but the type reaches the code that handles it.
    /// </summary>
    public class HB029_tagInquirerPlayerLoginType : GameNetPackBasic;

    public class HB030_tagInitOpenServerTime : GameNetPackBasic
    {
        [DWORD] public int Time;
    }

    public class HB031_tagOpenServerDay : GameNetPackBasic
    {
        [DWORD] public int Day;
    }

    public class HB032_tagOutCardsPrize : GameNetPackBasic
    {
        [BYTE] public short OutCardType;
        [BYTE] public ushort PrizeCount;
        [Many(nameof(PrizeCount))] public tagGivePrize[] PrizeInfoList;

        /// <summary>
        /// The value comes before its type, so both must be read before the value can be
        /// interpreted. An entry takes 4 + 1 = 5 bytes.
        /// </summary>
        public class tagGivePrize
        {
            [DWORD] public int PrizeValue;
            [BYTE] public short PrizeType;
        }
    }

    /// <summary>
    /// Has the same single DWORD as HB031, and even the same field name. The type alone tells the
    /// two days apart.
    /// </summary>
    public class HB033_tagServerLastOpenActionDay : GameNetPackBasic
    {
        [DWORD] public int Day;
    }

    public class HB034_tagInfoGameWallow : GameNetPackBasic
    {
        [DWORD] public int Age, EndTime;
    }

    /// <summary>
    /// The date is spread over separate fields and not packed into one number. The widths are 2 for
    /// the year, 5 for month to second, 4 for MicSecond and 1 for IsOnDay, 12 bytes in all.
    /// </summary>
    public class HB035_tagServerDateTime : GameNetPackBasic
    {
        [WORD] public short Year;
        [BYTE] public short Month, Day, Hour, Minute, Second;
        [DWORD] public int MicSecond;
        [BYTE] public short IsOnDay;
    }

    /// <summary>
    /// Holds four names in a fixed order, each behind its own length byte. An empty name still
    /// needs its length byte with the value 0, or the names after it would be read from the wrong
    /// place.
    /// </summary>
    public class HB036_tagPlayerNewerKingInfo : GameNetPackBasic
    {
        [BYTE] public ushort PlayerNameLenJM;
        [Chars(nameof(PlayerNameLenJM))] public string NameJM;
        [BYTE] public ushort PlayerNameLenWW;
        [Chars(nameof(PlayerNameLenWW))] public string NameWW;
        [BYTE] public ushort PlayerNameLenFB;
        [Chars(nameof(PlayerNameLenFB))] public string NameFB;
        [BYTE] public ushort PlayerNameLenFB2;
        [Chars(nameof(PlayerNameLenFB2))] public string NameFB2;
    }

    public class HB037_tagPathToBeKingInfo : GameNetPackBasic
    {
        [BYTE] public ushort AttrTypeCnt;
        [Many(nameof(AttrTypeCnt))] public tagAddAttrInfo[] AttrInfo;

        /// <summary>
        /// The amount comes ahead of the attribute type, the reverse of the order in HB039, where
        /// the type byte is first.
        /// </summary>
        public class tagAddAttrInfo
        {
            [DWORD] public int AddCount;
            [BYTE] public short AttrType;
        }
    }

    public class HB038_tagWeaponExchangeFreeCntResult : GameNetPackBasic
    {
        [WORD] public short Count;
    }

    public class HB039_tagWeaponExchangeInfo : GameNetPackBasic
    {
        [BYTE] public ushort WeaponCnt;
        [Many(nameof(WeaponCnt))] public tagWeaponAttrInfo[] WeaponAttrInfo;

        /// <summary>
        /// Three pairs of attribute and value follow the weapon's type and level. Bytes and DWORDs
        /// alternate, so the pairs cannot be joined into one declaration. An entry takes 2 + 3 * 5
        /// = 17 bytes.
        /// </summary>
        public class tagWeaponAttrInfo
        {
            [BYTE] public short WeaponType, WeaponLV, WeaponAttr1;
            [DWORD] public int WeaponValue1;
            [BYTE] public short WeaponAttr2;
            [DWORD] public int WeaponValue2;
            [BYTE] public short WeaponAttr3;
            [DWORD] public int WeaponValue3;
        }
    }

    public class HB040_tagWeaponExchangeVIPResult : GameNetPackBasic
    {
        /// <summary>
        /// Count is the size of WeaponAttrInfoVIP, while WeaponType and WeaponLV stand between it
        /// and the list.
        /// </summary>
        [BYTE] public short Count, WeaponType;
        [BYTE] public ushort WeaponLV;
        [Many(nameof(Count))] public tagWeaponAttrInfoVIP[] WeaponAttrInfoVIP;

        /// <summary>
        /// Leaves out the weapon's type and level, which the record holds once for the whole list.
        /// An entry is 3 * 5 = 15 bytes, so a Count of 2 gives 3 + 2 * 15 = 33 bytes of fields.
        /// </summary>
        public class tagWeaponAttrInfoVIP
        {
            [BYTE] public short WeaponAttr1;
            [DWORD] public int WeaponValue1;
            [BYTE] public short WeaponAttr2;
            [DWORD] public int WeaponValue2;
            [BYTE] public short WeaponAttr3;
            [DWORD] public int WeaponValue3;
        }
    }

    public class HB041_tagCanBuyFundInfo : GameNetPackBasic
    {
        [BYTE] public ushort FundStrLen;
        [Chars(nameof(FundStrLen))] public string CanBuyFundStr;
    }

    public class HB042_tagCanGetRebateInfo : GameNetPackBasic
    {
        [BYTE] public ushort RebateStrLen;
        [Chars(nameof(RebateStrLen))] public string CanGetRebateStr;
    }

    public class HB043_tagPlayerSacredInfo : GameNetPackBasic
    {
        [BYTE] public short SacredType, SacredStarRank, SacredStartLV;
        /// <summary>
        /// A DWORD after three single bytes. No padding is declared between them, so the fields
        /// take 3 + 4 = 7 bytes.
        /// </summary>
        [DWORD] public int SacredTotalExp;
    }

    /// <summary>
    /// IsAdd comes before the code and so keeps a fixed place, whatever the length of the text.
    /// </summary>
    public class HB044_tagPyInviteCodeIsAdd : GameNetPackBasic
    {
        [BYTE] public short IsAdd;
        [BYTE] public ushort InviteCodeLen;
        [Chars(nameof(InviteCodeLen))] public string InviteCodeStr;
    }

    public class HB045_tagSacredTrainCnt : GameNetPackBasic
    {
        /// <summary>
        /// Three WORDs under one attribute. Their order in the list is their order in the record,
        /// so sorting the names would swap the values.
        /// </summary>
        [WORD] public short SacredTrainCnt, RemianCanAddCnt, AddTrainCnt;
    }

    public class HB046_tagPyInviteCodeChangeResult : GameNetPackBasic
    {
        /// <summary>
        /// A DWORD length, where the invite code of HB044 has a byte length. The result text can
        /// therefore be longer than 255.
        /// </summary>
        [DWORD] public int InviteCodeChangeResultLen;
        [Chars(nameof(InviteCodeChangeResultLen))] public string InviteCodeChangeResultStr;
    }

    public class HB047_tagFirstCoinGiftInfo : GameNetPackBasic
    {
        [BYTE] public ushort GiftListStrLen;
        [Chars(nameof(GiftListStrLen))] public string GiftListStr;
    }

    public class HB048_tagFirstCoinState : GameNetPackBasic
    {
        [BYTE] public short FirstCoinState;
    }

    public class HB049_tagSecretaryResponse : GameNetPackBasic
    {
        [BYTE] public short LogEventType;
        [BYTE] public ushort LogObjCnt;
        [Many(nameof(LogObjCnt))] public tagLogObj[] LogObjList;

        /// <summary>
        /// Every entry has its own result and its own cost text. The text ends the entry, so the
        /// next one starts right after it.
        /// </summary>
        public class tagLogObj
        {
            [BYTE] public short Result;
            [BYTE] public ushort CostListStrLen;
            [Chars(nameof(CostListStrLen))] public string CostListStr;
        }
    }

    public class HB050_tagSecretaryCDTime : GameNetPackBasic
    {
        [BYTE] public short AutoEventType;
        [Double] public double CDTime;
    }

    public class HB051_tagPetEvolutionInfo : GameNetPackBasic
    {
        [BYTE] public ushort EvolutionInfoDictStrLen;
        [Chars(nameof(EvolutionInfoDictStrLen))] public string EvolutionInfoDictStr;
    }

    /// <summary>
    /// A single-byte RepayCnt stands between two DWORDs, which is why the int fields are declared
    /// apart. The fields take 8 + 4 + 1 + 4 = 17 bytes.
    /// </summary>
    public class HB052_tagChangeEvolutionCD : GameNetPackBasic
    {
        [Double] public double CDTime;
        [DWORD] public int DayChangeCnt;
        [BYTE] public short RepayCnt;
        [DWORD] public int RepayTotalCnt;
    }

    /// <summary>
    /// Has the AnimalType byte of HB054 plus a DWORD for the remaining time.
    /// </summary>
    public class HB053_tagSPyAnimalBeginTrain : GameNetPackBasic
    {
        [BYTE] public short AnimalType;
        [DWORD] public int RemainTime;
    }

    public class HB054_tagSPyAnimalEndTrain : GameNetPackBasic
    {
        [BYTE] public short AnimalType;
    }

    public class HB055_tagSPyAnimalInfo : GameNetPackBasic
    {
        [BYTE] public short AnimalType, Lv;
        [DWORD] public int curExp, curTotalExp;
        /// <summary>
        /// Comes after the two DWORDs and so is not part of the first declaration, although it is a
        /// byte too. The fields take 2 + 8 + 1 = 11 bytes.
        /// </summary>
        [BYTE] public short isInTrain;
    }

    public class HB056_tagSPyAnimalAttrInfo : GameNetPackBasic
    {
        [BYTE] public short AnimalType;
        [DWORD] public int AttrValue;
    }

    public class HB057_tagMCAchievementInfo : GameNetPackBasic
    {
        [BYTE] public short AchievementLv;
        /// <summary>
        /// AchievementInfoLen shares a declaration with a plain value but is the length of the text
        /// below. It has to stay last here, directly ahead of its text.
        /// </summary>
        [DWORD] public int AchievementValue, AchievementInfoLen;
        [Chars(nameof(AchievementInfoLen))] public string AchievementInfoDict;
    }

    public class HB058_tagMCAchievementReward : GameNetPackBasic
    {
        [DWORD] public int AchievementStateLen;
        /// <summary>
        /// The field is named a dictionary but is one text, so its content has to be parsed after
        /// it has been read.
        /// </summary>
        [Chars(nameof(AchievementStateLen))] public string AchievementStateDict;
    }

    public class HB059_tagMCPetEvolutionValueInfo : GameNetPackBasic
    {
        /// <summary>
        /// The length is a uint here, while HB057 and HB058 keep the same wire type in an int. Code
        /// that handles text lengths in general has to accept both.
        /// </summary>
        [DWORD] public uint EvolutionValueDictStrLen;
        [Chars(nameof(EvolutionValueDictStrLen))] public string EvolutionValueDictStr;
    }

    public class HB060_tagItemEffect : GameNetPackBasic
    {
        /// <summary>
        /// The wire type is a byte although the fields are ints, so the values stay within 0 to
        /// 255. The attribute, not the C# type, gives the width.
        /// </summary>
        [BYTE] public int PackType, ItemPlaceIndex;
        /// <summary>
        /// Begins five groups of four DWORDs: an effect and its values A, B and C. The groups run
        /// on over the next two declarations, so Effect3 ends this line and its values start the
        /// next one.
        /// </summary>
        [DWORD] public int Effect1, EffectValueA1, EffectValueB1, EffectValueC1, Effect2, EffectValueA2, EffectValueB2, EffectValueC2, Effect3;
        [DWORD] public int EffectValueA3, EffectValueB3, EffectValueC3, Effect4, EffectValueA4, EffectValueB4, EffectValueC4, Effect5, EffectValueA5;
        /// <summary>
        /// Ends the fifth group. The 9 + 9 + 2 = 20 DWORDs take 80 bytes, or 82 with the two
        /// leading bytes. Five groups are declared whether or not an item has that many effects.
        /// </summary>
        [DWORD] public int EffectValueB5, EffectValueC5;
    }
}
