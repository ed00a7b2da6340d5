namespace Vexal.UI;

/// <summary>Frame of all boss lists, with a tab for each.</summary>
public class FindPreciousFrameWin : OneLevelWin
{
    internal const int SablecrestBossTab = 6;

    protected override void AddListeners()
    {
        base.AddListeners();
        BindTabsToWindows();
    }
}

/// <summary>The latest kills of a boss.</summary>
public class KillRecordsWin : Window
{
    KillListRow?[] m_Kills = [];
    UIRect m_NoRecords;

    protected override void OnPreOpen()
    {
        var model = FindPreciousModel.Instance;
        var kills = model.GetBossKillRecords(model.ViewKillRecordsBoss) ?? [];
        for (int i = 0; i < m_Kills.Length; i++) m_Kills[i].IfAlive()?.Show(i < kills.Count ? kills[i] : null);
        m_NoRecords.SetActive(kills.Count == 0);
    }
}

/// <summary>One row of the kill list: player and time.</summary>
public class KillListRow : Component
{
    Label m_Name, m_When;

    public void Show(FindPreciousModel.BossKillRecord? kill)
    {
        Owner.Active = kill is not null;
        if (kill is not { } record) return;
        m_Name.Write(UIHelper.FormatPlayerText(record.playerName));
        m_When.Write(record.killTime.ToString("HH:mm"));
    }
}

/// <summary>Rare items that players got from bosses.</summary>
public class PreciousDropRecordWin : Window
{
    const float QueryIntervalSeconds = 5;

    UIRect m_NoRecords;
    CyclicScroll m_RecordScroll;
    float queryRecorderAbleTime;

    static FindPreciousModel Model => FindPreciousModel.Instance;

    protected override void AddListeners()
    {
        ListenWhileOpen(Model, nameof(FindPreciousModel.preciousDropRecordUpdateEvent), ShowRecords);
        RefreshAfterReconnect(Model.RequestViewPreciousDropRecord);
    }

    protected override void OnPreOpen()
    {
        m_NoRecords.SetActive(false);
        m_RecordScroll.SetActive(false);
    }

    protected override void OnActived()
    {
        base.OnActived();
        if (Clocks.Game < queryRecorderAbleTime) { ShowRecords(); return; }
        Model.RequestViewPreciousDropRecord();
        queryRecorderAbleTime = Clocks.Game + QueryIntervalSeconds;
    }

    void ShowRecords()
    {
        var records = Model.DropRecords.ToList();
        m_NoRecords.SetActive(records.Count == 0);
        m_RecordScroll.SetActive(records.Count > 0);
        if (records.Count > 0) m_RecordScroll.IfAlive()?.Init(records);
    }
}
