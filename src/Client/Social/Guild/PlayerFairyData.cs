using Vexal.UI;

/// <summary>The hero's guild, as the server has sent it: its data, its members by duty, and the hero's own duty.</summary>
public partial class PlayerFairyData
{
    const int Elite = 1, DeputyDuty = 2, LeaderDuty = 3;

    readonly Dictionary<uint, FairyMember> memberDic = [];
    readonly List<FairyMember> eliteList = [], deputyLeaderList = [];
    uint cacheLeaderId;
    readonly Redpoint memberRedpoint = new(MainRedDot.FAIRY_REDPOINT_KEY1, 10702), applyRedpoint = new(10702, 1070201);

    public bool HasFairy { get; private set => Signals.Change(ref field, value, membershipChangeEvent); }
    public FairyData? fairy { get; private set; }
    /// <summary>The hero's own entry among the members.</summary>
    public FairyMember? mine { get; private set; }
    public FairyMember? Leader { get; private set; }

    /// <summary>Guild and members have been updated.</summary>
    public event Action? OnRefreshFairyInfo;
    /// <summary>The hero has joined a guild or left it.</summary>
    public event Action? membershipChangeEvent;
    /// <summary>The hero has joined or left, or has another duty.</summary>
    public event Action? OnRefreshFairyMine;

    public FairyMember? GetMember(int playerId) => memberDic.GetValueOrDefault((uint)playerId);
    public List<FairyMember> GetEliteList() => eliteList;
    public List<FairyMember> GetDeputyLeaderList() => deputyLeaderList;

    public void OnRefreshFairy(H0F03_tagRoleFamilyInfo record)
    {
        fairy ??= new();
        fairy.CopyFrom(record);
        if (record.FamilyID != 0) HasFairy = true;
        mine = null;
        memberDic.Clear();
        deputyLeaderList.Clear();
        eliteList.Clear();
        var members = record.Member ?? [];
        for (int i = 0; i < members.Length; i++)
        {
            // The member objects are reused, because windows keep references to them.
            if (i == fairy.Member.Count) fairy.Member.Add(new());
            fairy.Member[i].CopyFrom(members[i]);
            AddByDuty(fairy.Member[i]);
        }
        fairy.Member.RemoveRange(members.Length, fairy.Member.Count - members.Length);
        // After a login the applications arrive before the hero's duty, on which his rights depend.
        UpdateRequestRedpoint();
        FairyBossModel.Instance.UpdateRedPoint();
        Signals.RaiseEach(OnRefreshFairyInfo);
    }

    void AddByDuty(FairyMember member)
    {
        memberDic[member.PlayerID] = member;
        if (member.PlayerID == PlayerDatas.Instance.PlayerId) mine = member;
        if (member.FamilyLV == LeaderDuty) UpdateLeader(member);
        else if (member.FamilyLV == DeputyDuty) deputyLeaderList.Add(member);
        else if (member.FamilyLV == Elite) eliteList.Add(member);
    }

    /// <summary>If the leader of the champion guild has changed, the client requests the guild's data again.</summary>
    void UpdateLeader(FairyMember member)
    {
        Leader = member;
        var champions = KingFairyModel.Instance;
        if (member.PlayerID != cacheLeaderId && champions.IsSelfInKingFairy()) champions.RequestKingFairyData();
        cacheLeaderId = member.PlayerID;
    }

    /// <summary>Updates the hero's own membership. An empty guild name means that he has no guild.</summary>
    public void OnRefreshFairy(H0430_tagPlayerInFamilyInfoRefresh record)
    {
        if (record.FamilyNameLen == 0)
        {
            // Listeners read this id, but the server only updates it later.
            PlayerDatas.Instance.baseData.FamilyId = 0;
            ClearFairyData();
            LocalChatHistory.Clear(ChatInfoType.Fairy);
        }
        else
        {
            fairy ??= new();
            if (mine is not null) mine.FamilyLV = record.FamilyMemberLV;
        }
        Signals.RaiseEach(OnRefreshFairyMine);
        UpdateRequestRedpoint();
        FairyBossModel.Instance.UpdateRedPoint();
    }

    public void OnRefreshFairy(H0F05_tagFamilyChange record) => FairyModel.Instance.UpdateFairyInfo();

    public void ClearFairyData()
    {
        (fairy, mine, HasFairy) = (null, null, false);
        applyList.Clear();
        ChatCtrl.Inst.ClearChatInfo(ChatInfoType.Fairy);
    }

    /// <summary>Clears the data for another hero.</summary>
    internal void Reset()
    {
        ClearFairyData();
        Leader = null;
        cacheLeaderId = 0;
        IsBossOpen = 0;
        weekBossOpenCnt = 0;
        memberDic.Clear();
        eliteList.Clear();
        deputyLeaderList.Clear();
        fairyList.Clear();
        searchList.Clear();
    }
}
