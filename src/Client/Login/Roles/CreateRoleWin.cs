using System.Text;

namespace Vexal.UI;

/// <summary>Window for creating the selected hero: job, name and confirmation.</summary>
public class CreateRoleWin : RoleWin
{
    const int Warrior = 1, Mage = 2;

    SelectRoleButton m_JobSelect1, m_JobSelect2;
    PressButton m_Create, m_RandomName;
    TextEntry m_NameInput;
    PositionTween m_LeftPostionTween, m_RightPositionTween;
    /// <summary>The last name that the window suggested. If the field differs from it, the player has typed his own.</summary>
    string m_MarkName = "";
    /// <summary>True from the choice of the other job until the window opens again for it.</summary>
    bool isSwitchingJob;

    static CreateRoleManager Roles => CreateRoleManager.Instance;
    protected override int Job => Roles.selectedJob.value;

    protected override void AddListeners()
    {
        base.AddListeners();
        m_JobSelect1.SetListener(SelectJob1);
        m_JobSelect2.SetListener(SelectJob2);
        m_Create.SetListener(CreateRole);
        m_RandomName.SetListener(() => ChangeUserName(Job, force: true));
        m_NameInput.AddListener(ShowNameLimit);
    }

    /// <summary>
    /// The suggested name hides the hint in the field, which says how long a name can be. In Chinese and some other scripts the limit is lower.
    /// </summary>
    static void ShowNameLimit(string name)
    {
        const string tooLong = "CreateRole_NameLimit";
        if (UIHelper.GetNameError(name) == tooLong)
            ServerTipDetails.DisplayNormalTip(Language.Get(name.All(char.IsAscii) ? "CreateRole_NameHint" : tooLong));
    }

    protected override void OnPreOpen() => model.onCreateRole = true;
    protected override void OnAfterClose() => model.onCreateRole = false;

    protected override void OnActived()
    {
        base.OnActived();
        m_LeftPostionTween.Play();
        m_RightPositionTween.Play();
        ChangeUserName(Job, force: !isSwitchingJob);
        isSwitchingJob = false;
        DisplayDynamicInfo(force: true);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        DisplayDynamicInfo(force: false);
        // Otherwise Enter would create the hero behind a window that has opened meanwhile.
        m_NameInput.AllowTyping(WindowCenter.Instance.CanUseKeys(this));
    }

    void DisplayDynamicInfo(bool force) { if (force || Roles.selectedJob.dirty) OnSelectedJobChange(Roles.selectedJob.Fetch()); }

    void OnSelectedJobChange(int job)
    {
        m_JobSelect1.SetSelected(job == Warrior);
        m_JobSelect2.SetSelected(job == Mage);
        ShowJob(spirit: 1);
    }

    public void SelectJob1() => SelectJob(Warrior);
    public void SelectJob2() => SelectJob(Mage);

    /// <summary>Selects a job. If it is already selected, the hero gets another random name.</summary>
    void SelectJob(int job)
    {
        bool again = Job == job;
        ChangeUserName(job, force: again);
        if (again) return;
        isSwitchingJob = true;
        Roles.View(job, immediately: false);
    }

    /// <param name="force">True to replace even a name that the player has typed.</param>
    public void ChangeUserName(int job, bool force)
    {
        if (!force && m_NameInput.Text != m_MarkName) return;
        m_MarkName = RandomNameConfig.GetFirstName(job) + RandomNameConfig.GetSecondName(job);
        m_NameInput.Suggest(m_MarkName);
    }

    public void CreateRole()
    {
        if (GameNetSystem.Instance.netState == GameNetSystem.NetState.Connected) return;
        var name = m_NameInput.Text;
        if (name != "" && !ConfigInitiator.done) SysNotifyMgr.Instance.ShowTip("configloading");
        else if (FindNameProblem(name) is { } objection) ServerTipDetails.DisplayNormalTip(Language.Get(objection));
        else LanguageVerify.Instance.VerifyPlayerName(name, 0, "", 0, 0, Send);
    }

    /// <summary>Text key of the reason why the name can't be used; null if it can.</summary>
    static string? FindNameProblem(string name) => UIHelper.GetNameError(name) ?? (DeviceFacts.Reach == Reachability.None ? "L1116" : null);

    void Send(bool ok, string name)
    {
        if (!ok) return;
        DTC0132_tagCreateRoleSucess.isCreateRole = false;
        // The appearance values are no longer used, but the server still expects them.
        GameNetSystem.Instance.SendInfo(new C0105_tagCCreateRole
        {
            Name = name, Sex = 1, Hair = 10002, HairColor = 1, Face = 10006, FacePic = 11004, PlayerType = 1, Job = (byte)Job,
        });
    }
}
