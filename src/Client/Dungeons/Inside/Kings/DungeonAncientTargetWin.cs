namespace Vexal.UI;

/// <summary>Goals on the old battlefield.</summary>
public class DungeonAncientTargetWin : Window
{
    Label m_DungeonName;
    DungeonTargetBehaviour m_Target;

    protected override void OnPreOpen()
    {
        m_DungeonName.Text = $"{Language.Get("AncientBattle")}, {Language.Get("FBLine", PlayerDatas.Instance.baseData.FBID + 1)}";
        m_Target.Init(MapIds.OldBattlefield, 0);
    }
}
