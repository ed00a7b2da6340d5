using Vexal.UI;

// What the server tells of guilds.

/// <summary>The hero's guild with all its members; the guild's id is 0 when he has none.</summary>
public class H0F03_tagRoleFamilyInfo : GameNetPackBasic
{
    [DWORD] public uint FamilyID;
    [Chars(33)] public string FamilyName;
    [WORD] public ushort FamilyLV;
    [DWORD] public uint FamilyMoney, FamilyHornor;
    [WORD] public ushort MemberCount, BroadcastLen;
    /// <summary>The rank in the guild war.</summary>
    [DWORD] public uint Point;
    [Chars(nameof(BroadcastLen))] public string Broadcast;
    [DWORD] public uint FamilyActiveValue, LastWeekFamilyActiveValue;
    [Many(nameof(MemberCount))] public tagRoleFamilyMember[] Member;
    [DWORD] public uint Extra1, Extra2, Extra3, Extra4, Extra5;
    [BYTE] public byte AcceptJoin;

    public class tagRoleFamilyMember
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte Sex, NameLen;
        [Chars(nameof(NameLen))] public string Name;
        [WORD] public ushort LV, ReincarnationLv;
        /// <summary>3 leader, 2 deputy, 1 elite, 0 member.</summary>
        [BYTE] public byte FamilyLV;
        [BYTE] public byte FamilyNameLen;
        [Chars(nameof(FamilyNameLen))] public string FamilyName;
        [BYTE] public byte Job;
        [DWORD] public uint FamilyActiveValue, LastWeekFamilyActiveValue;
        [BYTE] public byte OfficialRank;
        [DWORD] public uint Exattr1, Exattr2, Exattr3, Exattr4, Exattr5, OperateInfo;
    }
}

public class DTC0F03_tagRoleFamilyInfo : DtcBasic<H0F03_tagRoleFamilyInfo>
{
    public override void Done(H0F03_tagRoleFamilyInfo info)
    {
        PlayerDatas.Instance.fairyData.OnRefreshFairy(info);
        // Of a crowd, members of the hero's guild are shown first.
        GAMgr.Instance.OnPlayerSyncCountChange();
    }
}

/// <summary>A guild invites the hero.</summary>
public class H0F04_tagFamilyAskIfJoin : GameNetPackBasic
{
    [DWORD] public uint LeaderID;
    [BYTE] public byte LeaderNameLen;
    [Chars(nameof(LeaderNameLen))] public string LeaderName;
    [DWORD] public uint FamilyID;
    [BYTE] public byte FamilyNameLen;
    [Chars(nameof(FamilyNameLen))] public string FamilyName;
}

public class DTC0F04_tagFamilyAskIfJoin : DtcBasic<H0F04_tagFamilyAskIfJoin>
{
    public override void Done(H0F04_tagFamilyAskIfJoin ask) => ModelCenter.Instance.GetModel<FairyModel>().UpdateFairyRequest(ask);
}

public class H0F05_tagFamilyChange : GameNetPackBasic
{
    [BYTE] public byte Type;
}

public class DTC0F05_tagFamilyChange : DtcBasic<H0F05_tagFamilyChange>
{
    public override void Done(H0F05_tagFamilyChange change) => PlayerDatas.Instance.fairyData.OnRefreshFairy(change);
}

public class H0F07_tagFamilyRenameResult : GameNetPackBasic
{
    [BYTE] public byte FamilyNameLen;
    [Chars(nameof(FamilyNameLen))] public string FamilyName;
    [BYTE] public byte Reasult;
}

public class DTC0F07_tagFamilyRenameResult : DtcBasic<H0F07_tagFamilyRenameResult>
{
    public override void Done(H0F07_tagFamilyRenameResult result) => ModelCenter.Instance.GetModel<FairyModel>().UpdateFairyChangeName(result);
}

public class H0430_tagPlayerInFamilyInfoRefresh : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte FamilyNameLen;
    [Chars(nameof(FamilyNameLen))] public string FamilyName;
    [BYTE] public byte FamilyMemberLV;
}

/// <summary>The hero has a guild now, or none any more, or another rank in it.</summary>
public class DTC0430_tagPlayerInFamilyInfoRefresh : DtcBasic<H0430_tagPlayerInFamilyInfoRefresh>
{
    public override void Done(H0430_tagPlayerInFamilyInfoRefresh member)
    {
        if (member.PlayerID == PlayerDatas.Instance.PlayerId) PlayerDatas.Instance.fairyData.OnRefreshFairy(member);
    }
}
