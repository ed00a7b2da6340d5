using System.Collections;

namespace Vexal.UI;

/// <summary>Ready check before a team dungeon. A member who doesn't answer in time counts as not ready.</summary>
public class TeamPrepareWin : Window
{
    const float ExtraSeconds = 10;

    Label m_DungeonName, m_SurplusTime;
    TeamPrepareBehaviour[] m_PrepareBehaviours = [];
    SlideBar m_TimeSlider;
    PressButton m_Reject, m_Prepare, m_CaptainerCancel;
    double timeOut;
    bool alreadyAutoPrepare;

    static TeamModel Model => TeamModel.Instance;
    static TeammatePrepareState OwnState => Model.teamPrepare.GetPlayerPrepareSate((int)PlayerDatas.Instance.PlayerId);

    protected override void AddListeners()
    {
        m_Reject.AddListener(Reject);
        m_Prepare.AddListener(Prepare);
        m_CaptainerCancel.AddListener(CaptainerCancel);
    }

    protected override void OnPreOpen()
    {
        if (NewBieCenter.Instance.inGuiding) NewBieCenter.Instance.FinishNewBieGuide(NewBieCenter.Instance.currentGuide);
        (timeOut, alreadyAutoPrepare) = (Clocks.ExactReal + GeneralDefine.teamReadyTime + ExtraSeconds, false);
        bool isCaptain = Model.myTeam.iamCaptainer;
        m_DungeonName.Text = TeamTargets.GetName(new(Model.teamPrepare.mapId, Model.teamPrepare.mapEx));
        m_Reject.SetActive(!isCaptain);
        m_Prepare.SetActive(!isCaptain);
        m_CaptainerCancel.SetActive(isCaptain);
        ShowPrepareStates();
        Model.memberPrepareStateChangeEvent += ShowPrepareStates;
        if (Model.myTeam.autoPrepare.AppliesTo(Model.teamPrepare)) Prepare();
    }

    protected override void OnPreClose() => Model.memberPrepareStateChangeEvent -= ShowPrepareStates;

    void ShowPrepareStates()
    {
        for (int i = 0; i < m_PrepareBehaviours.Length; i++)
            m_PrepareBehaviours[i].Display(Model.myTeam.TryGetMember(i, out var mate) && Model.teamPrepare.playerStates.ContainsKey(mate.id)
                ? mate : null);
        m_Prepare.Interactable = m_Reject.Interactable = OwnState == TeammatePrepareState.UnPrepared;
    }

    static void Prepare() { if (OwnState == TeammatePrepareState.UnPrepared) Model.RequestPrepareEnterDungeon(true); }

    void Reject()
    {
        if (OwnState == TeammatePrepareState.UnPrepared) Model.RequestPrepareEnterDungeon(false);
        StartRoutine(CloseNextFrame());

        static IEnumerator CloseNextFrame()
        {
            yield return null;
            WindowCenter.Instance.Close<TeamPrepareWin>();
        }
    }

    void CaptainerCancel()
    {
        Model.RequestPrepareEnterDungeon(false);
        CloseImmediately();
    }

    protected override void LateUpdate()
    {
        double passed = Clocks.ExactReal - Model.prepareBeginTime, left = GeneralDefine.teamReadyTime - passed;
        m_SurplusTime.Text = TimeUtility.Seconds((int)Math.Clamp(left, 0, GeneralDefine.teamReadyTime));
        m_TimeSlider.Value = (float)Math.Clamp(passed / GeneralDefine.teamReadyTime, 0, 1);
        if (left < 0 && !alreadyAutoPrepare && OwnState == TeammatePrepareState.UnPrepared)
        {
            alreadyAutoPrepare = true;
            Reject();
            SysNotifyMgr.Instance.ShowTip("TeamPrepareTimeOut");
        }
        if (Clocks.ExactReal <= timeOut) return;
        CloseImmediately();
        SysNotifyMgr.Instance.ShowTip("TeamPrepareTimeOut");
    }
}

/// <summary>A team member and his answer.</summary>
public class TeamPrepareBehaviour : Component
{
    PlayerPortrait m_Face;
    Label m_PlayerName, m_State;
    TreeObject m_Ready, m_ContainerNotReady;

    public void Display(Teammate? mate)
    {
        Owner.Active = mate is not null;
        if (mate is null) return;
        bool ready = TeamModel.Instance.teamPrepare.GetPlayerPrepareSate(mate.id) == TeammatePrepareState.Prepared;
        m_Face.Show(mate.job, mate.realm, ready);
        m_PlayerName.Text = mate.mateName;
        m_State.Text = Language.Get(ready ? "Team_Ready" : "Team_NotReady");
        (m_Ready.Active, m_ContainerNotReady.Active) = (ready, !ready);
    }
}
