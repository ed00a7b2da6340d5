namespace Vexal.UI;

/// <summary>Players who have applied to join the guild.</summary>
public class FairyRequestWin : Window, IGuildMemberWindow
{
    const uint All = 0;

    PressButton AllAgreeBtn, AllRefuseBtn;
    ScrollerController Controller;
    TreeObject m_Nobody;
    /// <summary>A copy of the applications, from which refused ones are removed at once.</summary>
    readonly List<PlayerFairyData.FairyApply> applyList = [];

    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static void Tip(string key) => ServerTipDetails.DisplayNormalTip(Language.Get(key));

    protected override void AddListeners()
    {
        AllAgreeBtn.AddListener(() =>
        {
            if (applyList.Count == 0) return;
            if (applyList.Exists(static one => one.IsOnLine != 0)) HandleApply(All, true); else Tip("L1097");
        });
        AllRefuseBtn.AddListener(() =>
        {
            if (applyList.Count == 0) return;
            HandleApply(All, false);
            applyList.Clear();
            Rebuild();
        });
        Controller.OnRefreshCell += (_, cell) => ((FairyRequestCell)cell).Display(applyList[cell.index], Accept, Refuse);
    }

    protected override void OnPreOpen()
    {
        Guild.OnRefreshApplyList += OnRefreshApplyList;
        Guild.OnRefreshFairyMine += OnRefreshFairyMine;
        OnRefreshApplyList();
        if (applyList.Count > 0) GameNetSystem.Instance.SendInfo(new CA402_tagCGViewFamilyRequestInfo());
    }

    protected override void OnAfterClose()
    {
        Guild.OnRefreshApplyList -= OnRefreshApplyList;
        Guild.OnRefreshFairyMine -= OnRefreshFairyMine;
    }

    void OnRefreshFairyMine() { if (!Guild.HasFairy || !Guild.IsCanFunc(PlayerFairyData.LimitFunc.CanCall)) CloseImmediately(); }

    void OnRefreshApplyList()
    {
        applyList.Clear();
        applyList.AddRange(Guild.GetApplyList());
        Rebuild();
    }

    void Rebuild()
    {
        Controller.Fill(applyList.Count);
        m_Nobody.Active = applyList.Count == 0;
    }

    void Accept(PlayerFairyData.FairyApply apply) { if (apply.IsOnLine == 0) Tip("L1096"); else HandleApply(apply.PlayerID, true); }

    void Refuse(PlayerFairyData.FairyApply apply)
    {
        HandleApply(apply.PlayerID, false);
        applyList.Remove(apply);
        Rebuild();
    }

    void HandleApply(uint player, bool accepted)
    {
        if (Guild.fairy is not { } guild || FamilyConfig.Get(guild.FamilyLV) is not { } level) return;
        int free = level.memberCnt - guild.MemberCount;
        if (accepted && player != All && free < 1) Tip("L1028");
        else if (accepted && player == All && free < applyList.Count) Tip("L1027");
        else GameNetSystem.Instance.SendInfo(new CA403_tagCGJoinFamilyReply { TagPlayerID = player, IsOK = (byte)(accepted ? 1 : 0) });
    }
}

public class FairyRequestCell : CellView
{
    Label NameText, LevelText;
    PressButton RefuseBtn, AgreeBtn;

    internal void Display(PlayerFairyData.FairyApply apply, Action<PlayerFairyData.FairyApply> accept, Action<PlayerFairyData.FairyApply> refuse)
    {
        (NameText.Text, LevelText.Text) = (apply.Name, $"{apply.PlayerLV}");
        RefuseBtn.SetListener(() => refuse(apply));
        AgreeBtn.SetListener(() => accept(apply));
    }
}
