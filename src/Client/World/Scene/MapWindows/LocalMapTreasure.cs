namespace Vexal.UI;

/// <summary>Beside a map: the treasure that can be won there, and the way to it. Hidden for a hero who does not know of it yet.</summary>
public partial class LocalMapTreasure : Component
{
    PressButton m_ViewTreasureList;
    Picture m_TreasureIcon;
    SlideBar m_Progress;
    Label m_TreasureProgress, m_TreasureName;
    int treasureId;

    static TreasureModel Treasures => TreasureModel.Instance;

    protected override void OnCreated() => m_ViewTreasureList.AddListener(ViewTreasure);

    /// <param name="treasureId">0 for none.</param>
    public void Display(int treasureId)
    {
        this.treasureId = treasureId;
        var row = TreasureConfig.Get(treasureId);
        Owner.Active = row is not null && Treasures.TryGetTreasure(treasureId, out _);
        if (!Owner.Active) return;
        m_TreasureIcon.SetSprite(row!.Icon);
        m_TreasureName.Text = row.Name;
        // Nobody counts how far he is; it begins when the treasure is there.
        (m_Progress.Value, m_TreasureProgress.Text) = (0, "0%");
    }

    void ViewTreasure()
    {
        WindowCenter.Instance.Close<WorldMapWin>();
        WindowCenter.Instance.Close<LocalMapWin>();
        WindowCenter.Instance.Close<MainInterfaceWin>();
        Treasures.ShowForQuest(treasureId);
    }
}
