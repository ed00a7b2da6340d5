/// <summary>
/// Records with the commands 0x0800 to 0x08FF, about dialogue, shops and missions. They exist in the protocol, but no feature of this client uses
/// them.
/// </summary>
public static class UnusedRecords08
{
    public class H0803_tagShoppingResult : GameNetPackBasic
    {
        /// <summary>
        /// The attribute states the width in the packet and covers each name in its declaration, so
        /// a change of width needs a new declaration. Here a WORD and a BYTE make three bytes of
        /// fields.
        /// </summary>
        [WORD] public ushort ShopIndex;
        [BYTE] public byte Result;
    }

    /// <summary>
    /// Adds no members of its own, so its behaviour is what DtcBasic gives it. The type exists to
    /// put a distinct name beside the record with the same command number and suffix; rename the
    /// two together.
    /// </summary>
    public class DTC0803_tagShoppingResult : DtcBasic;

    public class H0805_tagEventLock : GameNetPackBasic
    {
        /// <summary>
        /// One [BYTE] covers both names, so LockType and lck take a byte each, ahead of the two
        /// DWORD positions: 1 + 1 + 4 + 4 = 10 bytes. Swapping names within a declaration changes
        /// which value lands in which field, although it still compiles.
        /// </summary>
        [BYTE] public byte LockType, lck;
        [DWORD] public uint PosX, PosY;
    }

    public class DTC0805_tagEventLock : DtcBasic;

    public class H0810_tagSpecialEvent : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class DTC0810_tagSpecialEvent : DtcBasic;

    /// <summary>
    /// Has the same single-byte layout as H0810_tagSpecialEvent, so only the command number tells
    /// the two apart.
    /// </summary>
    public class H0811_tagEndSpecialEvent : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class DTC0811_tagEndSpecialEvent : DtcBasic;

    public class H0814_tagIdentifyResult : GameNetPackBasic
    {
        /// <summary>
        /// IdentifyCount sizes the Items array declared after it, so it has to be known before the
        /// items are reached. As a byte it allows 0 to 255 items.
        /// </summary>
        [BYTE] public byte IdentifyItemIndex, ResultIndex, CanContinue, IdentifyCount;
        /// <summary>
        /// The nameof ties the array to its count field, so renaming the field without updating
        /// this line fails to compile. With IdentifyCount = 2 there are two elements of 4 + 1 + 2 +
        /// 1 + 1 = 9 bytes, 18 bytes after the four leading ones.
        /// </summary>
        [Many(nameof(IdentifyCount))] public tagIdentifyItem[] Items;

        public class tagIdentifyItem
        {
            [DWORD] public uint ID;
            [BYTE] public byte StarLV;
            [WORD] public ushort SoulProperty;
            [BYTE] public byte Property, HoleCount;
        }
    }

    public class DTC0814_tagIdentifyResult : DtcBasic;

    public class H0819_tagGameEventResult : GameNetPackBasic
    {
        [BYTE] public byte Type;
    }

    public class DTC0819_tagGameEventResult : DtcBasic;

    public class H081C_tagStartTeacherEventResult : GameNetPackBasic
    {
        [BYTE] public byte Result;
    }

    public class DTC081C_tagStartTeacherEventResult : DtcBasic;

    public class H081D_tagStopTeacherEventResult : GameNetPackBasic
    {
        [BYTE] public byte Result;
    }

    public class DTC081D_tagStopTeacherEventResult : DtcBasic;

    /// <summary>
    /// Only the records named for starting or stopping a teacher event carry a Result byte; this
    /// one lists states as pairs instead, and EventID applies to the whole list.
    /// </summary>
    public class H081E_tagViewEventState : GameNetPackBasic
    {
        [DWORD] public uint EventID;
        [BYTE] public byte StateCount;
        /// <summary>
        /// Elements are 8 bytes each, a StateID and its Value, so StateCount = 3 means 24 bytes.
        /// The field is null until something assigns it, as with any C# array field.
        /// </summary>
        [Many(nameof(StateCount))] public tagEventState[] States;

        public class tagEventState
        {
            [DWORD] public uint StateID, Value;
        }
    }

    public class DTC081E_tagViewEventState : DtcBasic;

    public class H081F_tagStartFBEventResult : GameNetPackBasic
    {
        [DWORD] public uint EventID;
        [BYTE] public byte Result;
    }

    public class DTC081F_tagStartFBEventResult : DtcBasic;

    /// <summary>
    /// Mixes fixed fields with five variable parts, each sized by its own length or count field.
    /// The position of everything after Name depends on the lengths before it, so fields can't be
    /// reordered or dropped without shifting the rest.
    /// </summary>
    public class H0821_tagMissionDescription : GameNetPackBasic
    {
        [DWORD] public uint MissionID;
        [BYTE] public byte MissionType;
        [DWORD] public uint NPCID;
        [WORD] public ushort LV;
        /// <summary>
        /// The length doesn't stand next to its text: ColorLV lies between NameLen and Name. The
        /// link is made by name, not by position, so keep ColorLV where it is.
        /// </summary>
        [BYTE] public byte NameLen;
        [DWORD] public uint ColorLV;
        [Chars(nameof(NameLen))] public string Name;
        /// <summary>
        /// Two bytes share this declaration but serve different ends: MissionState is a value in
        /// itself, while DescLen only sizes the Desc that follows.
        /// </summary>
        [BYTE] public byte MissionState, DescLen;
        [Chars(nameof(DescLen))] public string Desc;
        [BYTE] public byte PlayerMissionInfoLen;
        /// <summary>
        /// PlayerMissionInfoLen counts elements, not bytes. A value of 2 means two entries, whose
        /// byte size depends on the text inside each.
        /// </summary>
        [Many(nameof(PlayerMissionInfoLen))] public tagPlayerMissionInfo[] PlayerMissionInfo;
        [BYTE] public byte PlayerMissionLightLen;
        [Many(nameof(PlayerMissionLightLen))] public tagPlayerMissionLight[] PlayerMissionLight;
        [BYTE] public byte ComleteMsgLen;
        /// <summary>
        /// The spelling ComleteMsg is shared by the field and its length; nameof makes the compiler
        /// check the reference if either is renamed.
        /// </summary>
        [Chars(nameof(ComleteMsgLen))] public string ComleteMsg;
        [BYTE] public byte CanDelete;

        public class tagPlayerMissionInfo
        {
            /// <summary>
            /// Each entry brings its own length, so entries differ in size and have to be read in
            /// sequence. A MissionInfoLen of 5 makes an entry of 6 bytes, assuming one byte per
            /// character.
            /// </summary>
            [BYTE] public byte MissionInfoLen;
            [Chars(nameof(MissionInfoLen))] public string MissionInfo;
        }

        public class tagPlayerMissionLight
        {
            /// <summary>
            /// This NPCID belongs to one light entry and is separate from the NPCID of the
            /// enclosing record. An entry has a fixed size of 5 bytes.
            /// </summary>
            [DWORD] public uint NPCID;
            [BYTE] public byte Light;
        }
    }

    public class DTC0821_tagMissionDescription : DtcBasic;

    /// <summary>
    /// Three names come first, each behind its own length byte, then the flags, then one result
    /// list for each side. Both lists use the same element type, so a change to that type alters
    /// attackers and defenders alike.
    /// </summary>
    public class H0822_tagFamilyWarResult : GameNetPackBasic
    {
        [BYTE] public byte AttackerNameLen;
        [Chars(nameof(AttackerNameLen))] public string AttackerName;
        [BYTE] public byte DefenderNameLen;
        [Chars(nameof(DefenderNameLen))] public string DefenderName;
        [BYTE] public byte WinnerFamilyNameLen;
        [Chars(nameof(WinnerFamilyNameLen))] public string WinnerFamilyName;
        /// <summary>
        /// Only the last of these five bytes is a count: AttackerPlayerCount sizes AttackerResult.
        /// The four before it are plain values, and inserting a byte here would move the count.
        /// </summary>
        [BYTE] public byte OccuptNorth, OccupyMiddle, OccupySouth, OccupyFlag, AttackerPlayerCount;
        [Many(nameof(AttackerPlayerCount))] public tagPlayerFamilyWarResult[] AttackerResult;
        /// <summary>
        /// The defenders' count comes after the whole attacker list, so it can't be found before
        /// each attacker entry, with its name of variable length, has been passed.
        /// </summary>
        [BYTE] public byte DefendPlayerCount;
        [Many(nameof(DefendPlayerCount))] public tagPlayerFamilyWarResult[] DefendResult;

        /// <summary>
        /// Without the name an entry takes 4 + 1 + 1 + 2 + 1 + 6 = 15 bytes; a PlayerNameLen of 6
        /// brings it to 21 if a character is one byte.
        /// </summary>
        public class tagPlayerFamilyWarResult
        {
            [DWORD] public uint PlayerID;
            [BYTE] public byte PlayerNameLen;
            [Chars(nameof(PlayerNameLen))] public string PlayerName;
            [BYTE] public byte Job;
            [WORD] public ushort LV;
            [BYTE] public byte FlagCount;
            [WORD] public ushort Kill, Reborn, SecondaryAttack;
        }
    }

    public class DTC0822_tagFamilyWarResult : DtcBasic;

    public class H0824_tagGamblingResult : GameNetPackBasic
    {
        /// <summary>
        /// Unlike H0814_tagIdentifyResult there is no CanContinue before the count, so the item
        /// list starts after three bytes, not four. The two layouts are not interchangeable.
        /// </summary>
        [BYTE] public byte IdentifyItemIndex, ResultIndex, IdentifyCount;
        [Many(nameof(IdentifyCount))] public tagGamblingItem[] Items;

        public class tagGamblingItem
        {
            [DWORD] public uint ID;
            [WORD] public ushort Count;
        }
    }

    public class DTC0824_tagGamblingResult : DtcBasic;

    public class H0825_tagStoneBreakResult : GameNetPackBasic
    {
        [BYTE] public byte IdentifyItemIndex, ResultIndex, IdentifyCount;
        /// <summary>
        /// Shares its shape with H0824_tagGamblingResult but has its own element type. Three items
        /// of 4 + 2 bytes give 18 bytes after the three leading ones.
        /// </summary>
        [Many(nameof(IdentifyCount))] public tagStoneBreakItem[] Items;

        public class tagStoneBreakItem
        {
            [DWORD] public uint ID;
            [WORD] public ushort Count;
        }
    }

    public class DTC0825_tagStoneBreakResult : DtcBasic;

    public class H0828_tagStopFBEventResult : GameNetPackBasic
    {
        [DWORD] public uint EventID;
        [BYTE] public byte Result;
    }

    public class DTC0828_tagStopFBEventResult : DtcBasic;

    /// <summary>
    /// The three refresh records differ in what they identify: this one has an EventID with its
    /// Time, H082F_tagStarMissionStateRefresh a MissionID, and H082C_tagExpTaskStateRefresh the
    /// Time alone.
    /// </summary>
    public class H0829_tagFBEventStateRefresh : GameNetPackBasic
    {
        [DWORD] public uint EventID, Time;
    }

    public class DTC0829_tagFBEventStateRefresh : DtcBasic;

    public class H082A_tagStartExpTaskResult : GameNetPackBasic
    {
        [BYTE] public byte Result;
    }

    public class DTC082A_tagStartExpTaskResult : DtcBasic;

    public class H082B_tagStopExpTaskResult : GameNetPackBasic
    {
        [BYTE] public byte Result;
    }

    public class DTC082B_tagStopExpTaskResult : DtcBasic;

    public class H082C_tagExpTaskStateRefresh : GameNetPackBasic
    {
        [DWORD] public uint Time;
    }

    public class DTC082C_tagExpTaskStateRefresh : DtcBasic;

    public class H082D_tagStartStarMissionResult : GameNetPackBasic
    {
        [DWORD] public uint MissionID;
        [BYTE] public byte Result;
    }

    public class DTC082D_tagStartStarMissionResult : DtcBasic;

    public class H082E_tagStopStarMissionResult : GameNetPackBasic
    {
        [DWORD] public uint MissionID;
        [BYTE] public byte Result;
    }

    public class DTC082E_tagStopStarMissionResult : DtcBasic;

    public class H082F_tagStarMissionStateRefresh : GameNetPackBasic
    {
        [DWORD] public uint MissionID, Time;
    }

    public class DTC082F_tagStarMissionStateRefresh : DtcBasic;

    public class H0830_tagSendEventMsg : GameNetPackBasic
    {
        /// <summary>
        /// Two single bytes precede the three DWORD values, so the fields add up to 2 + 12 = 14
        /// bytes.
        /// </summary>
        [BYTE] public byte EventType, State;
        [DWORD] public uint Time, Exp, Money;
    }

    public class DTC0830_tagSendEventMsg : DtcBasic;

    public class H0831_tagPhoneVIPRemainTime : GameNetPackBasic
    {
        [DWORD] public uint RemainTime;
    }

    public class DTC0831_tagPhoneVIPRemainTime : DtcBasic;

    /// <summary>
    /// The command number alone doesn't identify a layout: 0x0805 also belongs to
    /// H0805_tagEventLock, which has other fields. The prefix has to be taken into account too.
    /// </summary>
    public class C0805_tagCShopRepairItem : GameNetPackBasic
    {
        /// <summary>
        /// The field type is wider than the packet width. A short can hold 300, but a BYTE has room
        /// only for 0 to 255, so keep values in that range.
        /// </summary>
        [BYTE] public short PackType, ItemIndex;
    }

    public class C0809_tagCCancelTask : GameNetPackBasic
    {
        [DWORD] public uint TaskID;
    }

    public class C080B_tagCMakeItem : GameNetPackBasic
    {
        [WORD] public short MakeItemID;
    }

    public class C080C_tagCMerge : GameNetPackBasic
    {
        [WORD] public short CompoundTimes;
        /// <summary>
        /// Numeric, not bool, so C# code has to compare it with a number rather than test it
        /// directly.
        /// </summary>
        [BYTE] public short IsAutoBuy;
    }

    public class C080E_tagCBindItem : GameNetPackBasic
    {
        [BYTE] public short BindStoneIndex;
    }

    public class C080F_tagCMakeHoleItem : GameNetPackBasic
    {
        [BYTE] public short AutoBuyItem, MakeHoleType, IsUseBindItem;
    }

    public class C0810_tagCItemLVUpStar : GameNetPackBasic
    {
        /// <summary>
        /// FangBaoFuIndex has no condition attached, so it keeps its place in the layout even when
        /// UseFangBaoFu is 0. All five bytes belong to the record.
        /// </summary>
        [BYTE] public short AutoBuyItem, StarStoneIndex, UseFangBaoFu, FangBaoFuIndex, AutoBuyFangBaoFu;
    }

    public class C0811_tagCInsertStone : GameNetPackBasic
    {
        [BYTE] public short StoneIndex;
    }

    public class C0812_tagCDepartItem : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class C0813_tagCStonePick : GameNetPackBasic
    {
        [WORD] public short EquipIndex;
        /// <summary>
        /// These two bytes sit between two WORD fields, giving 2 + 1 + 1 + 2 = 6 bytes. Grouping
        /// the WORD fields into one declaration would change the order.
        /// </summary>
        [BYTE] public short StoneIndex, IsUsePickRune;
        [WORD] public short PickRuneIndex;
    }

    public class C0814_tagCTitleMix : GameNetPackBasic
    {
        [DWORD] public int TitleID;
    }

    public class C0815_tagCBreakItemStone : GameNetPackBasic
    {
        [BYTE] public short StoneIndex;
    }

    public class C0816_tagCUseWeiErGangIncreaseEndure : GameNetPackBasic
    {
        [BYTE] public short GangStoneIndex;
    }

    public class C0817_tagCCancelBind : GameNetPackBasic
    {
        [BYTE] public short UnBindStoneIndex;
    }

    public class C0818_tagCSoulOfWarMerge : GameNetPackBasic
    {
        [BYTE] public short UseBindItem;
    }

    public class C0819_tagCBuildEquip : GameNetPackBasic
    {
        /// <summary>
        /// Six separate counts stand here instead of a counted array, so all six are part of the
        /// record however few are needed. With BuildID they make 28 bytes, and BuildMode makes 29.
        /// </summary>
        [DWORD] public int BuildID, Item1Count, Item2Count, Item3Count, Item4Count, Item5Count, Item6Count;
        [BYTE] public short BuildMode;
    }

    public class C081A_tagCEquipSuite : GameNetPackBasic
    {
        /// <summary>
        /// ItemIndex is a DWORD here, but a WORD in C081B_tagCRepairEquip and a BYTE in
        /// C0805_tagCShopRepairItem. Check the width in each record rather than copying the
        /// declaration.
        /// </summary>
        [DWORD] public int ItemIndex;
    }

    public class C081B_tagCRepairEquip : GameNetPackBasic
    {
        [WORD] public short ItemIndex;
        [BYTE] public short PackType;
        [WORD] public short EquipIndex;
    }

    public class C081C_tagCStartTeacherEvent : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class C081D_tagCStopTeacherEvent : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class C081E_tagCViewTeacherEventState : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class C081F_tagCStartFBEvent : GameNetPackBasic
    {
        /// <summary>
        /// Starting takes a Count after the EventID, whereas C0820_tagCStopFBEvent has the EventID
        /// alone.
        /// </summary>
        [DWORD] public int EventID, Count;
    }

    public class C0820_tagCStopFBEvent : GameNetPackBasic
    {
        [DWORD] public int EventID;
    }

    public class C0822_tagCStartExpTask : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    public class C0823_tagCStopExpTask : GameNetPackBasic
    {
        [BYTE] public short Type;
    }

    /// <summary>
    /// Numbers don't pair up across prefixes here: the record named for this action's result is
    /// H082D_tagStartStarMissionResult, while H0824 is a gambling result.
    /// </summary>
    public class C0824_tagCStartStarMission : GameNetPackBasic
    {
        [DWORD] public int MissionID;
    }

    public class C0825_tagCStopStarMission : GameNetPackBasic
    {
        [DWORD] public int MissionID;
    }

    /// <summary>
    /// Has the same field order and widths as C081B_tagCRepairEquip, so the command number is what
    /// separates an upgrade from a repair.
    /// </summary>
    public class C0826_tagCEquipUpStarImmediately : GameNetPackBasic
    {
        [WORD] public short ItemIndex;
        [BYTE] public short PackType;
        [WORD] public short EquipIndex;
    }

    public class C0827_tagCEntrustStarMission : GameNetPackBasic
    {
        [DWORD] public int MissionID;
    }
}
