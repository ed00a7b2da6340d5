namespace Vexal.UI;

/// <summary>Beside the map: the treasure that the hero can get there, with a link to it. Hidden if the hero doesn't know the treasure yet.</summary>
public partial class LocalMapTreasure : Component
{
    PressButton m_ViewTreasureList;
    Picture m_TreasureIcon;
    SlideBar m_Progress;
    Label m_TreasureProgress, m_TreasureName;
    int treasureId;

    static TreasureModel Treasures => TreasureModel.Instance;

    protected override void OnCreated() => m_ViewTreasureList.AddListener(ViewTreasure);

    /// <param name="treasureId">0 if the map has none.</param>
    public void Display(int treasureId)
    {
        this.treasureId = treasureId;
        var row = TreasureConfig.Get(treasureId);
        Owner.Active = row is not null && Treasures.TryGetTreasure(treasureId, out _);
        if (!Owner.Active) return;
        m_TreasureIcon.SetSprite(row!.Icon);
        m_TreasureName.Text = row.Name;
        // There is no progress before the hero has the treasure.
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
