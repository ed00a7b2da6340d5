namespace Vexal.UI;

/// <summary>Countdown until the next wave.</summary>
public class GatherSoulDungeonStageTimeWin : Window
{
    TreeObject m_Container;
    Label m_Time;
    DateTime endTime;
    int shownSeconds;

    static DungeonModel Dungeons => DungeonModel.Instance;

    protected override void OnPreOpen()
    {
        m_Container.Active = false;
        Dungeons.dungeonCoolDownEvent += OnCoolDown;
        OnCoolDown(DungeonCoolDownType.NextRound);
    }

    protected override void OnPreClose() => Dungeons.dungeonCoolDownEvent -= OnCoolDown;

    void OnCoolDown(DungeonCoolDownType type)
    {
        if (type == DungeonCoolDownType.NextRound) (endTime, shownSeconds) = (Dungeons.GetCoolDownEndTime(type), -1);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        double left = (endTime - TimeUtility.ServerNow).TotalSeconds;
        m_Container.Active = left > 0;
        if (left > 0 && (int)left != shownSeconds) m_Time.Text = TimeUtility.Seconds(shownSeconds = (int)left);
    }
}
