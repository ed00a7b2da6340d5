/// <summary>Data classes for a guild, its members and its applicants.</summary>
public partial class PlayerFairyData
{
    public partial class FairyData
    {
        public uint FamilyID, FamilyMoney, FamilyHornor, FamilyActiveValue, LastWeekFamilyActiveValue;
        public string FamilyName = "", Broadcast = "";
        public ushort FamilyLV, MemberCount;
        public readonly List<FairyMember> Member = [];
        public uint Extra1, Extra2, Extra3, Extra4, Extra5;
        public byte AcceptJoin;
        /// <summary>Rank in the guild league, 0 for none.</summary>
        public uint WarRank;
        public uint Point;

        // Only the list of all guilds contains these values.
        public ulong totalFightPower;
        public ushort FamilyIndex;
        public uint leaderID;
        public string leaderName = "";
        public byte OfficialRank;

        internal void CopyFrom(H0F03_tagRoleFamilyInfo record)
        {
            (FamilyID, FamilyName, FamilyLV) = (record.FamilyID, UIHelper.FormatPlayerText(record.FamilyName), record.FamilyLV);
            (FamilyMoney, FamilyHornor) = (record.FamilyMoney, record.FamilyHornor);
            (MemberCount, Broadcast, WarRank) = (record.MemberCount, record.Broadcast, record.Point);
            (FamilyActiveValue, LastWeekFamilyActiveValue, AcceptJoin) =
                (record.FamilyActiveValue, record.LastWeekFamilyActiveValue, record.AcceptJoin);
            Extra1 = record.Extra1;
            Extra2 = record.Extra2;
            Extra3 = record.Extra3;
            Extra4 = record.Extra4;
            Extra5 = record.Extra5;
        }
    }

    public partial class FairyMember
    {
        public uint PlayerID, FamilyActiveValue, LastWeekFamilyActiveValue;
        public string Name = "", FamilyName = "";
        public ushort LV, ReincarnationLv;
        /// <summary>Duty: 3 leader, 2 deputy, 1 elite, 0 member.</summary>
        public byte FamilyLV;
        public byte Sex, Job, OfficialRank;
        /// <summary>In Exattr2 the server sends 0 while the member is online.</summary>
        public uint Exattr1, Exattr2, Exattr3, Exattr4, Exattr5, OperateInfo;

        internal void CopyFrom(H0F03_tagRoleFamilyInfo.tagRoleFamilyMember record)
        {
            PlayerID = record.PlayerID;
            Name = UIHelper.FormatPlayerText(record.Name);
            FamilyName = record.FamilyName;
            Sex = record.Sex;
            Job = record.Job;
            LV = record.LV;
            ReincarnationLv = record.ReincarnationLv;
            FamilyLV = record.FamilyLV;
            OfficialRank = record.OfficialRank;
            (FamilyActiveValue, LastWeekFamilyActiveValue, OperateInfo) =
                (record.FamilyActiveValue, record.LastWeekFamilyActiveValue, record.OperateInfo);
            Exattr1 = record.Exattr1;
            Exattr2 = record.Exattr2;
            Exattr3 = record.Exattr3;
            Exattr4 = record.Exattr4;
            Exattr5 = record.Exattr5;
        }
    }

    /// <summary>A player who has applied to join the hero's guild.</summary>
    public class FairyApply
    {
        public uint PlayerID, PlayeFightPower, RequestTime;
        public string Name = "";
        public ushort PlayerLV;
        public byte PlayeJob, IsOnLine;
    }
}
