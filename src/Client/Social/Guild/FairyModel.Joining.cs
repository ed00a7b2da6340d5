namespace Vexal.UI;

/// <summary>Ways into a guild: invitations, applications, founding one.</summary>
public partial class FairyModel
{
    public const int FakeFairyStartIndex = 100_000_000;
    const string FairyKey = "FairyAdd", InvitationOverNotice = "Guild_InvitationOver";

    public class FairyRequest
    {
        public int fairyId, leaderId;
        public string leaderName = "", fairyName = "";
    }

    [Tunable("CreateFamilyMinLV")] public int createFairyLv { get; private set; }
    /// <summary>Price in bound diamonds. The first foundings on a server are free, up to createFairyFreeCount.</summary>
    [Tunable("CreateFamilyNeedMoney")] public int createFairyCost { get; private set; }
    [Tunable("CreateFamilyNeedMoney", 3)] public int createFairyFreeCount { get; private set; }
    /// <summary>Names of prepared guilds without members. A player who joins one becomes its founder. Their ids start at 1.</summary>
    [Tunable("FakeFamilyName")] public List<string> fakeFairyNames { get; private set; } = [];
    [Tunable("FakeFamilyName", 2)] public int fakeFairyCount { get; private set; }

    public readonly List<int> fakeFairyIds = [];
    public int fairyCreateTimes { get; private set; }

    /// <summary>The guilds in the list, the page to request next, and the index of the selected row.</summary>
    public readonly List<PlayerFairyData.FairyData> fairyList = [];
    public int page { get; set; }
    public int presentFairy { get; set; } = -1;

    readonly List<int> m_FairyRequesteds = [];
    /// <summary>Guild id → its invitation, in the order of arrival.</summary>
    public readonly OrderedDictionary<int, FairyRequest> fairyRequestDict = [];
    /// <summary>Id of the guild whose invitation the player has accepted last.</summary>
    int acceptedInvitation;

    public readonly Redpoint fairyRequestRedPoint = new(33);
    readonly Redpoint m_FairyListRedpoint = new(GuildRedpoint, ListRedpoint), m_AddFairyRedpoint = new(ListRedpoint, 1070301);
    /// <summary>False once the hero has been in a guild. Then he doesn't need the red point any more.</summary>
    bool AddFairyRed;

    public event Action? UpdateFairyRequestEvent, fairyCreateTimesUpdate, fakeFairyUpdateEvent;

    public bool FairyRequested(int guildId) => m_FairyRequesteds.Contains(guildId);

    public void OnSearchPageList() => SendSearchFairyList(page, PlayerFairyData.PageCnt);
    public void SendSearchFairyList(int page, int pageCount) =>
        Send(new CA401_tagCGViewFamilyPage { PageIndex = (ushort)page, ShowCount = (byte)pageCount, ViewType = 3 });

    public void SendApplyFairy(uint guildId)
    {
        int level = FuncOpenLVConfig.Get(GuildFunction)?.LimitLV ?? 0;
        if (PlayerDatas.Instance.baseData.LV < level) ServerTipDetails.DisplayNormalTip(Language.Get("L1106", level));
        else if (Guild.HasFairy) ServerTipDetails.DisplayNormalTip(Language.Get("HasFairyTip"));
        else Send(new CA602_tagCGRequesJoinFamily { AddFamilyID = guildId });
    }

    public void ReceivePackage(HA40D_tagGCServerCreatFamilyTimes record)
    {
        fairyCreateTimes = (int)record.Times;
        Signals.RaiseEach(fairyCreateTimesUpdate);
    }

    public void UpdateFairyRequested(HA501_tagMCNotifyRequestJoinFamilyInfo record)
    {
        m_FairyRequesteds.Clear();
        m_FairyRequesteds.AddRange((record.RequestAddFamilyInfo ?? []).Select(static one => (int)one.RequestFamilyID));
    }

    public void UpdateFakeId(uint[]? ids)
    {
        // The selected prepared guild may have been founded by another player, which moves those after it.
        if (presentFairy >= FakeFairyStartIndex) presentFairy = -1;
        fakeFairyIds.Clear();
        fakeFairyIds.AddRange((ids ?? []).Select(static id => (int)id));
        Signals.RaiseEach(fakeFairyUpdateEvent);
    }

    /// <summary>Lit for a hero who has never been in a guild, as long as there is one that he could join.</summary>
    public void UpdateAddFairyRedpoint()
    {
        bool looking = !AddFairyRed && !Guild.HasFairy && FuncOpen.Instance.IsFuncOpen(GuildFunction);
        m_AddFairyRedpoint.IsOn = looking && (fakeFairyIds.Count > 0 || HasOpenGuild);
    }

    /// <summary>True if a guild with members has room and accepts all applicants.</summary>
    public bool HasOpenGuild => Guild.GetFairyListByPage(0)?.Exists(static guild =>
        guild.AcceptJoin == 1 && FamilyConfig.Get(guild.FamilyLV) is { } level && guild.MemberCount < level.memberCnt) == true;

    public void UpdateFairyRequest(H0F04_tagFamilyAskIfJoin ask)
    {
        fairyRequestDict.TryAdd((int)ask.FamilyID, new()
        {
            fairyId = (int)ask.FamilyID, leaderId = (int)ask.LeaderID,
            leaderName = UIHelper.FormatPlayerText(ask.LeaderName), fairyName = UIHelper.FormatPlayerText(ask.FamilyName),
        });
        OnInvitationsChanged();
    }

    public void AgreeFairyRequest(int fairyId)
    {
        if (!fairyRequestDict.TryGetValue(fairyId, out var request)) return;
        acceptedInvitation = fairyId;
        Send(new C0F08_tagAskJoinFamilyReply { TagPlayerID = (uint)request.leaderId, IsOK = 1 });
        WindowCenter.Instance.Close<FairyInviteWin>();
    }

    /// <summary>The guild may have been dissolved since it invited the hero. Its invitation can't be accepted any more.</summary>
    void OnNotice(string key, List<object?> values) { if (key == InvitationOverNotice) RemoveFairyRequest(acceptedInvitation); }

    public void RemoveFairyRequest(int fairyId)
    {
        fairyRequestDict.Remove(fairyId);
        OnInvitationsChanged();
    }

    public void ClearAllFairyRequest()
    {
        fairyRequestDict.Clear();
        OnInvitationsChanged();
    }

    void OnInvitationsChanged()
    {
        fairyRequestRedPoint.count = fairyRequestDict.Count;
        if (fairyRequestDict.Count == 0) WindowCenter.Instance.Close<FairyInviteWin>();
        Signals.RaiseEach(UpdateFairyRequestEvent);
    }
}
