namespace Vexal.UI;

/// <summary>Page with two tabs: achievements that allow the hero to give a red packet, and red packets of other players.</summary>
public class OpenServerRedEnvelopeWin : Window
{
    const int RedpacksPerRow = 5;

    TreeObject m_ContainerAchievement, m_ContainerEnvelope, m_ContainerNoEnvelope;
    Label m_AllGetJade, m_EnvelopeCount, m_EnvelopeTime;
    ScrollerController m_RedAchieveControl, m_RedEnvelopeControl;
    Label? m_AchieveCoolDown;
    RedPacketAchievements[] tasks = [];
    RedEnvelope[] redpacks = [];

    static OSRedEnvelopeModel Model => OSRedEnvelopeModel.Instance;

    protected override void BindController() => m_AchieveCoolDown = Owner.FindDeep("Until")?.Get<Label>();

    protected override void AddListeners()
    {
        m_RedAchieveControl.OnRefreshCell += (_, cell) => ((FestivalAchievementCell)cell).Display(tasks[cell.index], static () => Model.IsOpen);
        m_RedEnvelopeControl.OnRefreshCell += (_, cell) => ((OSRedEnvelopeCell)cell).Display(redpacks);
        ListenWhileOpen(Model, nameof(OSRedEnvelopeModel.Updated), UpdateOSRed);
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), UpdateCoolDown);
    }

    protected override void OnPreOpen()
    {
        UpdateOSRed();
        UpdateCoolDown();
    }

    protected override void OnAfterOpen()
    {
        if (Model.autoOpen && Model.selectType == OSRedEnvelopeModel.RedpacksTab && Model.Openable.FirstOrDefault() is { } redPacket)
            RedPacketModel.Instance.Show(redPacket);
        Model.autoOpen = false;
    }

    void UpdateOSRed()
    {
        bool showsTasks = Model.selectType == OSRedEnvelopeModel.TasksTab;
        (m_ContainerAchievement.Active, m_ContainerEnvelope.Active) = (showsTasks, !showsTasks);
        (tasks, redpacks) = (Model.m_OSRedAchieves, [.. Model.m_OSRedEnvelopes]);
        if (showsTasks) m_RedAchieveControl.Fill(tasks.Length);
        else m_RedEnvelopeControl.Fill(OSRedEnvelopeCell.GetRowCount(redpacks.Length, RedpacksPerRow));
        m_ContainerNoEnvelope.Active = redpacks.Length == 0;
        (m_AllGetJade.Text, m_EnvelopeCount.Text) = ($"{Model.totalJadeGet}", $"{Model.getEnvelopeTimes}");
        m_EnvelopeTime.Text = Model.IsLastDay ? Language.Get("OSRedEnvelopeLastDay") : Language.Get("OSRedEnvelopeAddTimes", Model.addCounts);
    }

    void UpdateCoolDown() => m_AchieveCoolDown.Write(!Model.IsOpen ? Language.Get("ActivityEnd")
        : Language.Get("OSActivityCoolDown") + TimeUtility.SecondsToConsumeRebate((int)(Model.overTime - TimeUtility.ServerNow).TotalSeconds));
}

/// <summary>Gives everybody the red packet that the hero has earned.</summary>
public class OSRedEnvelopeSendWin : Window
{
    public static int achievementId;

    Label m_MoneyValue, m_Count;
    PressButton m_SendBtn;

    static RedPackConfig? Kind => SuccessConfig.Get(achievementId) is { } row ? RedPackConfig.Get(row.RedPacketID) : null;

    protected override void AddListeners() => m_SendBtn.AddListener(Send);

    protected override void OnPreOpen() =>
        (m_MoneyValue.Text, m_Count.Text) = ($"{Kind?.RedEnvelopeAmount}", Language.Get("RedLetter_ForSo", Kind?.PacketCnt));

    void Send()
    {
        bool isOn = Kind?.RedEnvelopeType switch
        {
            RedPackConfig.FESTIVALTASKREDPACKTYPE => FestivalRedpackModel.Instance.IsOpen,
            RedPackConfig.OSRedEnvelopeType => OSRedEnvelopeModel.Instance.IsOpen,
            _ => true,
        };
        if (!isOn) { SysNotifyMgr.Instance.ShowTip("ActiveOutTime"); return; }
        AchievementModel.Instance.GetAchievementReward(achievementId);
        CloseImmediately();
    }
}
