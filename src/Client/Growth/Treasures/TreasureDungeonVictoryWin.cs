namespace Vexal.UI;

/// <summary>Shows the treasure beside the result of the fight.</summary>
public class TreasureDungeonVictoryWin : Window
{
    TexturePicture m_Figure;
    Label m_Name;

    protected override void OnActived()
    {
        base.OnActived();
        int line = DungeonModel.Instance.dungeonResult.lineID;
        var row = TreasureConfig.GetValues().Find(row => row.MapId == MapIds.TreasureHall && row.LineId == line) ?? TreasureConfig.GetValues()[0];
        m_Name.Write(Language.Get("Treasure_WonName", row.Name));
        if (m_Figure.IfAlive() is { } stage) UI3DTreasureExhibition.Instance.ShowTreasure(row.ID, stage);
    }

    protected override void OnPreClose() => UI3DTreasureExhibition.Instance.Stop();
}
