namespace Vexal.UI;

/// <summary>Not this time.</summary>
public class DungeonDefeatedWin : DungeonEndWin
{
    protected override int EndedMap => Model.GetDataMapIdByMapId(MapId);

    protected override void Display() => m_ContainerPoivt.Active = true;

    protected override void ExitDungeon()
    {
        base.ExitDungeon();
        CloseClick();
    }
}
