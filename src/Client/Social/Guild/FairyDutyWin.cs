namespace Vexal.UI;

/// <summary>Gives a member another duty.</summary>
public class FairyDutyWin : Window, IGuildMemberWindow
{
    const int Elite = 1, DeputyDuty = 2, Leader = 3;

    PressButton m_ConfirmBtn;
    /// <summary>Buttons and ticks are ordered by duty, the lowest first. The rows begin with the highest.</summary>
    PressButton[] dutyBtns;
    TreeObject[] m_Dutys;
    Picture[] m_Checks;
    Label changeDutyTxt;
    /// <summary>The selected duty, and the one that the member had when the window last showed it.</summary>
    int presentDuty, shownDuty;

    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static PlayerFairyData.FairyMember? ChosenMember => Guild.GetMember(FairyModel.Instance.presentChangeMember);
    static void Tip(string key) => ServerTipDetails.DisplayNormalTip(Language.Get(key));

    protected override void AddListeners()
    {
        m_ConfirmBtn.AddListener(Confirm);
        for (int i = 0; i < dutyBtns.Length; i++)
        {
            int duty = i;
            dutyBtns[i].AddListener(() => Select(duty));
        }
    }

    protected override void OnPreOpen()
    {
        Guild.OnRefreshFairyInfo += OnRefreshFairyInfo;
        foreach (var row in m_Dutys) row.Active = true;
        foreach (var check in m_Checks) check.SetActive(false);
        if (Guild.mine is not { } mine || ChosenMember is not { } member) return;
        // Only the leader can give the highest duty.
        m_Dutys[0].Active = mine.FamilyLV != DeputyDuty;
        Select(shownDuty = member.FamilyLV);
        changeDutyTxt.Text = Language.Get("FairyChangeDuty", UIHelper.ServerStringTrim(member.Name));
    }

    protected override void OnPreClose()
    {
        Guild.OnRefreshFairyInfo -= OnRefreshFairyInfo;
        FairyModel.Instance.presentChangeMember = 0;
    }

    void Select(int duty)
    {
        presentDuty = duty;
        for (int i = 0; i < m_Checks.Length; i++) m_Checks[i].SetActive(i == duty);
    }

    /// <summary>
    /// The guild changes often, for example when a member logs in. The player's choice stays, unless the chosen member has another duty now.
    /// </summary>
    void OnRefreshFairyInfo()
    {
        if (Guild.fairy is null || ChosenMember is not { } member || Guild.mine is not { FamilyLV: > Elite } mine || member.FamilyLV >= mine.FamilyLV)
            CloseImmediately();
        else if (member.FamilyLV != shownDuty) Select(shownDuty = member.FamilyLV);
    }

    void Confirm()
    {
        if (ChosenMember is not { } member) return;
        // While the question is open, the guild can change. The member object may then belong to another player.
        var (playerId, duty) = (member.PlayerID, presentDuty);
        if (presentDuty == member.FamilyLV) Tip("L1029");
        else if (Guild.fairy is not { } guild || FamilyConfig.Get(guild.FamilyLV) is not { } level) return;
        else if (presentDuty == Elite && Guild.GetEliteList().Count >= level.GetMaxMembers(Elite)) Tip("L1030");
        else if (presentDuty == DeputyDuty && Guild.GetDeputyLeaderList().Count >= level.GetMaxMembers(DeputyDuty)) Tip("L1031");
        else if (presentDuty is DeputyDuty or Leader)
            ConfirmCancel.ShowPopConfirm(Language.Get("L1003"), Language.Get(presentDuty == DeputyDuty ? "L1032" : "L1033", member.Name),
                yes => { if (yes) Appoint(playerId, duty); });
        else Appoint(playerId, duty);
    }

    void Appoint(uint playerId, int duty)
    {
        GameNetSystem.Instance.SendInfo(new C0F06_tagCFamilyChangeMember { PlayerID = playerId, FamilyLV = (byte)duty });
        CloseImmediately();
    }
}
