namespace Vexal.UI;

/// <summary>One item of the rewards. Guaranteed items are marked.</summary>
public class DemonJarRewardBehaviour : DungeonRewardBehavour
{
    UIRect m_OwnReward;

    /// <summary>True if the boss of this fight always drops the item.</summary>
    internal static bool IsGuaranteed(int item)
    {
        int line = DungeonModel.Instance.dungeonResult.lineID;
        return DemonJarConfig.Get(DemonJarModel.Instance.GetBossIdByLine(line))?.MustItemID.Contains(item) == true;
    }

    public override void Display(object _data)
    {
        base.Display(_data);
        m_OwnReward.SetActive(IsGuaranteed(((Item)_data).id));
    }
}
