namespace Vexal.UI;

/// <summary>Previews a treasure that comes with a gift.</summary>
public class TreasureEffectWin : Window
{
    TexturePicture? m_Figure;
    Label? m_Name, m_Story, m_Verse, m_FightPower;

    protected override void OnActived()
    {
        base.OnActived();
        if (TreasureConfig.Get(TreasureEffectModel.Instance.treasureId) is not { } row) return;
        if (m_Figure.IfAlive() is { } stage) UI3DTreasureExhibition.Instance.ShowTreasure(row.ID, stage);
        m_Name.Write(row.Name);
        m_Story.Write(row.Story);
        m_Verse.Write(FairyTreasureCollect.GetEffectText(row.ID));
        m_FightPower.Write($"{TreasureEffectModel.Instance.GetFightPower(row.ID, row.Verse.Any(static line => line.Contains("{1}")) ? 1 : 2, 1)}");
    }

    protected override void OnPreClose() => UI3DTreasureExhibition.Instance.Stop();
}
