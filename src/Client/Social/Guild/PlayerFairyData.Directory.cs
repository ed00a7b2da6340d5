using Vexal.UI;

/// <summary>All guilds of the server by page, the results of a search, and the applications to the hero's guild.</summary>
public partial class PlayerFairyData
{
    public const int PageCnt = 20;
    const int SearchResult = 1, LeagueResult = 100;
    const ulong HundredMillion = 100_000_000;

    readonly Dictionary<int, List<FairyData>> fairyList = [];
    readonly List<FairyData> searchList = [];
    readonly List<FairyApply> applyList = [];

    /// <summary>True if the last reply belongs to a search.</summary>
    public bool IsSearching { get; private set; }
    /// <summary>Number of guilds on all pages received so far.</summary>
    public int presentFairyCount { get; private set; }

    public event Action? OnRefreshFairyList, OnRefreshFairySearch, OnRefreshApplyList;

    /// <summary>Null if the page has not been received.</summary>
    public List<FairyData>? GetFairyListByPage(int page) => fairyList.GetValueOrDefault(page);
    public List<FairyData> GetSearchFairy() => searchList;
    public List<FairyApply> GetApplyList() => applyList;
    public void ClearFairyList() => fairyList.Clear();

    public void OnRefreshFairy(HA408_tagGCPyAllFamilyView record)
    {
        // This reply is for the guild league.
        if (record.IsSearching == LeagueResult) return;
        IsSearching = record.IsSearching == SearchResult;
        var target = IsSearching ? searchList : GetOrAddPage(record.CurPage);
        target.Clear();
        foreach (var view in record.Family ?? [])
        {
            var guild = new FairyData();
            SetFairyViewData(guild, view);
            target.Add(guild);
        }
        if (IsSearching) { Signals.RaiseEach(OnRefreshFairySearch); return; }
        presentFairyCount = fairyList.Values.Sum(static page => page.Count);
        Signals.RaiseEach(OnRefreshFairyList);
        FairyModel.Instance.UpdateAddFairyRedpoint();
    }

    List<FairyData> GetOrAddPage(int page) => fairyList.TryGetValue(page, out var known) ? known : fairyList[page] = new(PageCnt);

    public static void SetFairyViewData(FairyData data, HA408_tagGCPyAllFamilyView.tagGCPyFamilyView view)
    {
        (data.FamilyID, data.FamilyIndex, data.FamilyName) = (view.FamilyID, view.FamilyIndex, UIHelper.FormatPlayerText(view.FamilyName));
        (data.leaderID, data.leaderName, data.OfficialRank) = (view.LeaderID, UIHelper.FormatPlayerText(view.LeaderName), view.LeaderOfficialRank);
        (data.FamilyLV, data.MemberCount, data.AcceptJoin) = (view.FamilyLV, view.FamilyMemberCount, view.JoinAccept);
        data.totalFightPower = view.TotalFightPowerEx * HundredMillion + view.TotalFightPower;
        data.WarRank = view.WarRank;
    }

    public void OnRefreshFairy(HA401_tagGCViewFamilyRequestInfo record)
    {
        applyList.Clear();
        applyList.AddRange((record.MemberInfo ?? []).Select(static one => new FairyApply
        {
            PlayerID = one.PlayerID, Name = UIHelper.FormatPlayerText(one.Name), PlayerLV = one.PlayerLV, PlayeJob = one.PlayeJob,
            PlayeFightPower = one.PlayeFightPower, RequestTime = one.RequestTime, IsOnLine = one.IsOnLine,
        }));
        Signals.RaiseEach(OnRefreshApplyList);
        UpdateRequestRedpoint();
    }

    void UpdateRequestRedpoint() =>
        applyRedpoint.IsOn = HasFairy && IsCanFunc(LimitFunc.CanCall) && applyList.Count > 0;
}
