namespace Vexal.UI;

/// <summary>Part of the quest panel: the next treasure of the main story, and the share of its clues that were found.</summary>
public class TreasureCollectBriefInfoBehaviour : Component
{
    const int Function = FuncIds.Treasures;

    Picture m_Icon;
    SlideBar m_Progress;
    Label m_Name, m_ProgressText, m_Ready;
    PressButton m_Goto;
    float shownProgress = -1;
    int treasure;

    static TreasureModel Treasures => TreasureModel.Instance;

    protected override void OnCreated() => m_Goto.AddListener(() => Treasures.ShowForQuest(treasure));

    public void Display()
    {
        Treasures.treasureCollectProgressRefresh -= OnProgressChanged;
        Treasures.treasureCollectProgressRefresh += OnProgressChanged;
        (treasure, shownProgress) = (Treasures.collectingHuman, -1);
        Owner.Active = treasure != 0 && FuncOpen.Instance.IsFuncOpen(Function);
        if (!Owner.Active || TreasureConfig.Get(treasure) is not { } row) return;
        m_Icon.SetSprite(row.Icon);
        m_Name.Write(row.Name);
        OnProgressChanged(treasure);
    }

    public void Dispose() => Treasures.treasureCollectProgressRefresh -= OnProgressChanged;
    protected override void OnDestroyed() => Dispose();

    void OnProgressChanged(int changedTreasure)
    {
        if (changedTreasure != treasure) return;
        float now = Treasures.GetClueProgress(treasure);
        // Delays the next quest for a moment, so that the player notices the progress.
        if (shownProgress >= 0 && now > shownProgress) TaskModel.Instance.taskWait.Push(TaskModel.TaskWaitType.TreasureProgress);
        shownProgress = now;
        if (m_Progress.IfAlive() is { } bar) (bar.Value, bar.Owner.Active) = (now, now < 1);
        m_ProgressText.Write(now < 1 ? $"{(int)Math.Round(now * 100)}%" : "");
        // With all clues the treasure still has to be fetched, which a click on this panel leads to.
        m_Ready.SetActive(now >= 1);
    }
}
