namespace Vexal.UI;

/// <summary>One thing out of the jar; a mark for those that everybody gets.</summary>
public class DemonJarRewardBehaviour : DungeonRewardBehavour
{
    Box m_OwnReward;

    /// <summary>The jar that he has shut leaves it always.</summary>
    internal static bool IsSure(int item)
    {
        int line = DungeonModel.Instance.dungeonResult.lineID;
        return DemonJarConfig.Get(DemonJarModel.Instance.GetBossIdByLine(line))?.MustItemID.Contains(item) == true;
    }

    public override void Display(object _data)
    {
        base.Display(_data);
        m_OwnReward.SetActive(IsSure(((Item)_data).id));
    }
}
