namespace Vexal.UI;

/// <summary>What the hero asks of guilds, and which guilds invite him.</summary>
public partial class FairyModel : Model, IBeforePlayerDataInitialize
{
    const float AskAgainAfter = 1;

    public class FairyRequest
    {
        public int fairyId, leaderId;
        public string leaderName = "", fairyName = "";
    }

    /// <summary>Calls since the last request; many changes in a second are answered by one record.</summary>
    int m_RequestFairyInfoCount;

    /// <summary>Invitations by guild.</summary>
    public readonly Dictionary<int, FairyRequest> fairyRequestDict = [];
    public readonly Redpoint fairyRequestRedPoint = new(33);

    public event Action? UpdateFairyRequestEvent;
    /// <summary>How the renaming of the guild ended: 0 failed, 1 done, 2 and 3 not allowed, 4 taken.</summary>
    public event Action<int>? UpdateFairyChangeNameEvent;

    public override void Init() => TimeMgr.Instance.OnSyntonyEvent += OnSyntonyEvent;
    public override void UnInit() => TimeMgr.Instance.OnSyntonyEvent -= OnSyntonyEvent;

    public void OnBeforePlayerDataInitialize()
    {
        fairyRequestRedPoint.state = RedPointState.Quantity;
        ClearAllFairyRequest();
        m_RequestFairyInfoCount = 0;
    }

    /// <summary>Asks for the guild, at most once a second; what is asked meanwhile becomes one more request at its end.</summary>
    public void UpdateFairyInfo()
    {
        if (m_RequestFairyInfoCount++ == 0) AskForFairy();
    }

    void AskForFairy()
    {
        GameNetSystem.Instance.SendInfo(new C0F07_tagCGetFamilyInfo());
        TimeMgr.Instance.Register(TimeMgr.SyntonyType.GetFairyInfo, AskAgainAfter);
        m_RequestFairyInfoCount = 1;
    }

    void OnSyntonyEvent(TimeMgr.SyntonyType type)
    {
        if (type != TimeMgr.SyntonyType.GetFairyInfo) return;
        if (m_RequestFairyInfoCount > 1) AskForFairy();
        else m_RequestFairyInfoCount = 0;
    }

    public void UpdateFairyRequest(H0F04_tagFamilyAskIfJoin ask)
    {
        fairyRequestDict.TryAdd((int)ask.FamilyID, new()
        {
            fairyId = (int)ask.FamilyID, leaderId = (int)ask.LeaderID, leaderName = ask.LeaderName, fairyName = ask.FamilyName,
        });
        RequestsChanged();
    }

    public void AgreeFairyRequest(int fairyId)
    {
        if (!fairyRequestDict.TryGetValue(fairyId, out var request)) return;
        GameNetSystem.Instance.SendInfo(new C0F08_tagAskJoinFamilyReply { TagPlayerID = (uint)request.leaderId, IsOK = 1 });
        WindowCenter.Instance.Close("FairyInviteWin");
    }

    public void RemoveFairyRequest(int fairyId)
    {
        fairyRequestDict.Remove(fairyId);
        RequestsChanged();
    }

    public void ClearAllFairyRequest()
    {
        fairyRequestDict.Clear();
        RequestsChanged();
    }

    void RequestsChanged()
    {
        fairyRequestRedPoint.count = fairyRequestDict.Count;
        Signals.RaiseEach(UpdateFairyRequestEvent);
    }

    public void UpdateFairyChangeName(H0F07_tagFamilyRenameResult result) => Signals.RaiseEach(UpdateFairyChangeNameEvent, result.Reasult);
}
