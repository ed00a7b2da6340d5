namespace Vexal.UI;

/// <summary>
/// Page with three tabs: red packets of the system by day, achievements that allow the hero to give one, and red packets of other players.
/// </summary>
public class FestivalRedpackWin : CampaignPage
{
    const int RedpacksPerRow = 5;

    FestivalRedpackSystemBehaviour m_FestivalSystemBehaviour;
    TreeObject m_ContainerAchievement, m_ContainerRedEnvelope, m_ContainerNoEnvelope, m_ContainerGrab, m_ContainerCount;
    ScrollerController m_AchievementController, m_RedEnvelopeControl;
    Label m_GrabCount, m_GrabJade;
    RedPacketAchievements[] tasks = [];
    RedEnvelope[] redPackets = [];

    static FestivalRedpackModel Model => FestivalRedpackModel.Instance;
    protected override CampaignModel Campaign => Model;

    protected override void AddListeners()
    {
        m_AchievementController.OnRefreshCell += (_, cell) => ((FestivalAchievementCell)cell).Display(tasks[cell.index], static () => Model.IsOpen);
        m_RedEnvelopeControl.OnRefreshCell += (_, cell) => ((OSRedEnvelopeCell)cell).Display(redPackets);
        ListenWhileOpen(Model, nameof(FestivalRedpackModel.Updated), Show);
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.minuteEvent), Show);
    }

    protected override void OnPreOpen()
    {
        Model.selectDateIndex = Math.Max(0, Model.festivalDay);
        base.OnPreOpen();
        Model.SetDayRemind();
    }

    protected override void OnAfterOpen()
    {
        if (Model.autoOpen && Model.selectType == FestivalRedpackModel.RedpacksTab && Model.Openable.FirstOrDefault() is { } redPacket)
            RedPacketModel.Instance.Show(redPacket);
        else if (Model.autoOpen && Model.selectType == FestivalRedpackModel.SystemTab) OpenFirstOfSystem();
        Model.autoOpen = false;
    }

    static void OpenFirstOfSystem()
    {
        foreach (var kind in Model.GetSorted(Model.festivalDay))
            if (Model.FindGiven(kind) is { state: RedEnvelope.Open } redPacket) { RedpackSystemOpenWin.Show(kind, redPacket); return; }
    }

    protected override void Show()
    {
        int page = Model.selectType;
        m_FestivalSystemBehaviour.SetActive(page == FestivalRedpackModel.SystemTab);
        (m_ContainerAchievement.Active, m_ContainerRedEnvelope.Active) =
            (page == FestivalRedpackModel.TasksTab, page == FestivalRedpackModel.RedpacksTab);
        (m_ContainerGrab.Active, m_ContainerCount.Active) = (page != FestivalRedpackModel.TasksTab, page == FestivalRedpackModel.RedpacksTab);
        (m_GrabCount.Text, m_GrabJade.Text) = ($"{Model.grabRedpackTimes}", $"{Model.grabTotalJade}");
        (tasks, redPackets) = (Model.displayAchievements, [.. Model.taskDisplayRedpacks]);
        m_ContainerNoEnvelope.Active = page == FestivalRedpackModel.RedpacksTab && redPackets.Length == 0;
        if (page == FestivalRedpackModel.SystemTab) m_FestivalSystemBehaviour.Display();
        else if (page == FestivalRedpackModel.TasksTab) m_AchievementController.Fill(tasks.Length);
        else m_RedEnvelopeControl.Fill(OSRedEnvelopeCell.GetRowCount(redPackets.Length, RedpacksPerRow));
    }
}

/// <summary>Red packets of the system, for the remaining days of the festival.</summary>
public class FestivalRedpackSystemBehaviour : Component
{
    const int m_LineCount = 5;

    ScrollerController m_DateController, m_RedpackController;
    TreeObject m_ContainerEmpty;
    RedPackConfig[] systemDisplayRedpacks = [];

    static FestivalRedpackModel Model => FestivalRedpackModel.Instance;

    protected override void OnCreated()
    {
        m_DateController.OnRefreshCell += static (_, cell) => ((FestivalRedpackDate)cell).Display();
        m_RedpackController.OnRefreshCell += (_, cell) => ((OSRedEnvelopeCell)cell).Display(systemDisplayRedpacks, Model.FindGiven);
    }

    internal void Display()
    {
        // Past days are removed from the list, so the selection may have to move.
        int today = Math.Max(0, Model.festivalDay), last = FestivalRedpackModel.Festival?.totalDays ?? -1;
        if (Model.selectDateIndex < today) { Model.selectDateIndex = today; return; }
        DisplayDates(today, last);
        DisplayRedpacks();
    }

    void DisplayDates(int today, int last)
    {
        m_DateController.Refresh();
        for (int day = today; day <= last; day++)
            m_DateController.AddCell(ScrollerDataType.Normal, day, static cell => Model.selectDateIndex = cell.index);
        m_DateController.Restart();
    }

    void DisplayRedpacks()
    {
        systemDisplayRedpacks = Model.GetSorted(Model.selectDateIndex);
        m_ContainerEmpty.Active = systemDisplayRedpacks.Length == 0;
        m_RedpackController.Fill(OSRedEnvelopeCell.GetRowCount(systemDisplayRedpacks.Length, m_LineCount));
    }
}

/// <summary>One day of the festival.</summary>
public class FestivalRedpackDate : CellView
{
    TreeObject m_ContainerSelect;
    Label m_Name, m_Date;

    internal void Display()
    {
        m_ContainerSelect.Active = index == FestivalRedpackModel.Instance.selectDateIndex;
        if (FestivalRedpackModel.Festival is not { } festival) return;
        m_Name.Text = Language.Get("FestivalTraditionalDate_" + index);
        m_Date.Text = festival.startDate.AddDays(index).ToDisplay(false);
    }
}
