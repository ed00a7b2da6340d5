/// <summary>
/// Records with the commands 0x0400 to 0x04FF, about objects on the map. They exist in the protocol, but no feature of this client uses them.
/// </summary>
public static class UnusedRecords04
{
    public class H0402_tagPlayerResetPos : GameNetPackBasic
    {
        /// <summary>
        /// Coordinates are DWORD here but WORD in C0405_tagCWorldTransfer. Passing a position from
        /// this record to that one needs a narrowing cast, which keeps values only up to 65535.
        /// </summary>
        [DWORD] public uint PosX, PosY;
    }

    public class DTC0402_tagPlayerResetPos : DtcBasic;

    public class H0409_tagAreaPlayerInfo : GameNetPackBasic
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte Sex;
        [WORD] public ushort Hair;
        [DWORD] public uint HairColor;
        [WORD] public ushort Face;
        [DWORD] public uint FacePic;
        [WORD] public ushort ReincarnationLv, LV, LVEx;
        [BYTE] public byte Job, Dir, TeamLV;
        [DWORD] public uint TeamID, HP, MaxHP, MP, MaxMP;
        [BYTE] public byte PlayerType, PlayerState, IsHideMask, Country;
        [DWORD] public uint FamilyID;
        [BYTE] public byte FamilyNameLen;
        /// <summary>
        /// The first of four parts with variable length, before BuffList, EquipInfo and ShopName.
        /// From here on no field has a fixed offset, so the record must be read from front to back.
        /// </summary>
        [Chars(nameof(FamilyNameLen))] public string FamilyName;
        [BYTE] public byte BuffCount;
        /// <summary>
        /// Each element has 1 + 2 + 4 = 7 bytes, so BuffCount 5 puts EquipCount 35 bytes further
        /// on. One wrong width in tagAreaPlayerBuff would shift everything after the list.
        /// </summary>
        [Many(nameof(BuffCount))] public tagAreaPlayerBuff[] BuffList;
        [BYTE] public byte EquipCount;
        [Many(nameof(EquipCount))] public tagEquipInfo[] EquipInfo;
        /// <summary>
        /// The joint declaration puts ShopLV first and the length second, directly before the text
        /// it measures. Inserting a byte between them would move the text.
        /// </summary>
        [BYTE] public byte ShopLV, ShopNameLen;
        [Chars(nameof(ShopNameLen))] public string ShopName;
        [BYTE] public byte IsVisible, CurrentPlayerType, GMLevel;
        [DWORD] public uint ExAttr1, ExAttr2, ExAttr3, ExAttr4, ExAttr5, ExAttr6, ExAttr7, ExAttr8, ExAttr9, ExAttr10, ExAttr11, ExAttr12, ExAttr13;
        /// <summary>
        /// ExAttr14 continues the numbered run from the declaration above, and OperateInfo closes
        /// the record. The split between the two lines has no effect on the layout, as both are
        /// DWORD.
        /// </summary>
        [DWORD] public uint ExAttr14, OperateInfo;

        public class tagAreaPlayerBuff
        {
            [BYTE] public byte BuffType;
            [WORD] public ushort SkillID;
            [DWORD] public uint RemainTime;
        }

        public class tagEquipInfo
        {
            [BYTE] public byte Place;
            [WORD] public ushort ItemID, ItemStartLV;
            [BYTE] public byte HoleCount, UseStoneCount;
            /// <summary>
            /// The length is a full DWORD, unlike the byte-wide name lengths, so the text isn't
            /// limited to 255. The fixed part of an element is 11 bytes, and UserData makes
            /// elements differ in size.
            /// </summary>
            [DWORD] public uint UserDataLen;
            [Chars(nameof(UserDataLen))] public string UserData;
        }
    }

    public class DTC0409_tagAreaPlayerInfo : DtcBasic;

    public class H0414_tagClickPlayerDetailInfo : GameNetPackBasic
    {
        [DWORD] public uint PlayerID;
        /// <summary>
        /// Fixed size, given as a number, so LV and the fields up to BuffCount keep constant
        /// positions. H0409_tagAreaPlayerInfo measures its names with length fields instead.
        /// </summary>
        [Chars(33)] public string PlayerName;
        [WORD] public ushort LV;
        [BYTE] public byte Job, IsAutoFight;
        [DWORD] public uint EquipDefenseValue, EquipMinAtkValue, EquipMaxAtkValue;
        [BYTE] public byte BuffCount;
        [Many(nameof(BuffCount))] public tagClientPlayerBuff[] BuffList;
        [BYTE] public byte EquipCount;
        [Many(nameof(EquipCount))] public tagPlayerDetailEquipInfo[] EquipList;
        /// <summary>
        /// ModelMark stands between ExAttr10 and ExAttr11, so the numbered attributes aren't one
        /// unbroken run. Code that steps through them by position would read ModelMark as the
        /// eleventh.
        /// </summary>
        [DWORD] public uint FightPower, ExAttr1, ExAttr2, ExAttr3, ExAttr4, ExAttr5, ExAttr6, ExAttr7, ExAttr8, ExAttr9, ExAttr10,
            ModelMark, ExAttr11;
        [DWORD] public uint ExAttr12, ExAttr13, ExAttr14, ExtendDataLen;
        [Chars(nameof(ExtendDataLen))] public string ExtendData;

        public class tagClientPlayerBuff
        {
            [BYTE] public byte BuffType;
            /// <summary>
            /// SkillID is a DWORD here and a WORD in tagAreaPlayerBuff, making 9 bytes per buff
            /// instead of 7. The two element classes look alike but can't replace each other.
            /// </summary>
            [DWORD] public uint SkillID, RemainTime;
        }

        /// <summary>
        /// Fixed fields take 73 bytes by their attributes, plus 4 per stone and the two texts. An
        /// item with 3 stones and both text lengths 0 takes 85 bytes, so elements must be read one
        /// after another.
        /// </summary>
        public class tagPlayerDetailEquipInfo
        {
            [BYTE] public byte ItemPlace;
            [DWORD] public uint ItemID;
            [BYTE] public byte IsLocked;
            [WORD] public ushort ItemCount;
            [BYTE] public byte IsBind, StartLV;
            [DWORD] public uint ItemDurg, MaxDurg;
            [BYTE] public byte MaxStoneCount;
            /// <summary>
            /// The array has MaxStoneCount entries, so its size follows the maximum and not a count
            /// of stones in use. It holds plain numbers, so DWORD takes the count field directly.
            /// </summary>
            [DWORD(nameof(MaxStoneCount))] public uint[] Stones;
            [BYTE] public byte ItemProperty;
            [WORD] public ushort SoulProperty;
            [DWORD] public uint MakerID;
            [BYTE] public byte MakerNameLen;
            [Chars(nameof(MakerNameLen))] public string MakerName;
            [BYTE] public byte IsSoulActive;
            [DWORD] public uint EquipDefenseValue, EquipMinAtkValue, EquipMaxAtkValue, UserDataLen;
            [Chars(nameof(UserDataLen))] public string UserData;
            [BYTE] public byte IsSuite, FitLV;
            [DWORD] public uint Proficiency;
            [BYTE] public byte RelMaxAddSkillCnt;
            [DWORD] public uint BaseHP, BaseMagicDef;
            /// <summary>
            /// A WORD here, while H0715_tagItemRemainHourRefresh carries RemainHour as a DWORD.
            /// Hours above 65535 fit only in that record.
            /// </summary>
            [WORD] public ushort RemainHour;
            [DWORD] public uint EquipMagicDefValue, EquipMinMagicAtkValue, EquipMaxMagicAtkValue;
        }
    }

    public class DTC0414_tagClickPlayerDetailInfo : DtcBasic;

    public class H0417_tagNPCDetail : GameNetPackBasic
    {
        [DWORD] public uint ObjID;
        [BYTE] public byte BuffCount;
        /// <summary>
        /// tagNPCDetailBuff has the same three fields and widths as tagAreaPlayerBuff, 7 bytes
        /// each, but it is a separate type. A change to one doesn't reach the other.
        /// </summary>
        [Many(nameof(BuffCount))] public tagNPCDetailBuff[] NPCBuff;

        public class tagNPCDetailBuff
        {
            [BYTE] public byte BuffType;
            [WORD] public ushort SkillID;
            [DWORD] public uint RemainTime;
        }
    }

    public class DTC0417_tagNPCDetail : DtcBasic;

    public class H0420_tagPlayerShowFace : GameNetPackBasic
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte Type;
    }

    public class DTC0420_tagPlayerShowFace : DtcBasic;

    public class H0421_tagStartGameEvent : GameNetPackBasic
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte Type;
    }

    public class DTC0421_tagStartGameEvent : DtcBasic;

    public class H0422_tagPlayerUseFastRestore : GameNetPackBasic
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte Type;
        [DWORD] public uint Value;
    }

    public class DTC0422_tagPlayerUseFastRestore : DtcBasic;

    public class H0425_tagExpAddView : GameNetPackBasic
    {
        [DWORD] public uint Value;
    }

    public class DTC0425_tagExpAddView : DtcBasic;

    public class H0426_tagDelItemView : GameNetPackBasic
    {
        [DWORD] public uint ItemID, Count;
    }

    public class DTC0426_tagDelItemView : DtcBasic;

    public class H0427_tagGetOtherInfoFail : GameNetPackBasic
    {
        [DWORD] public uint PlayerID;
    }

    public class DTC0427_tagGetOtherInfoFail : DtcBasic;

    public class H0432_tagAddTimeTick : GameNetPackBasic
    {
        [BYTE] public byte Type;
        /// <summary>
        /// Both values are DWORD and lie between two single bytes, so Type and IsContinue can't be
        /// merged into one declaration without changing the order.
        /// </summary>
        [DWORD] public uint ID, Tick;
        [BYTE] public byte IsContinue;
    }

    public class DTC0432_tagAddTimeTick : DtcBasic;

    public class H0437_tagPlayerFamilyMemberLVRefresh : GameNetPackBasic
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte FamilyMemberLV;
    }

    public class DTC0437_tagPlayerFamilyMemberLVRefresh : DtcBasic;

    public class H0438_tagNPCShout : GameNetPackBasic
    {
        /// <summary>
        /// Carries a message id and no text, so whoever shows the shout has to look up the wording
        /// by MsgID.
        /// </summary>
        [DWORD] public uint ObjID, MsgID;
    }

    public class DTC0438_tagNPCShout : DtcBasic;

    public class C0405_tagCWorldTransfer : GameNetPackBasic
    {
        [BYTE] public byte Type;
        [DWORD] public uint MapID;
        [WORD] public ushort PosX, PosY;
        [BYTE] public byte ExtField1;
    }
}
