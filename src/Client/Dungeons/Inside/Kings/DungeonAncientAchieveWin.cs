namespace Vexal.UI;

/// <summary>Achievements of the old battlefield.</summary>
public class DungeonAncientAchieveWin : OldBattlefieldPanel
{
    AchieveTargetBehaviour m_Achieve;

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        m_Achieve.Init(MapIds.OldBattlefield);
    }
}
