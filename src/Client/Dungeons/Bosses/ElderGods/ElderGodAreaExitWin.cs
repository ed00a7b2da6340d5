namespace Vexal.UI;

/// <summary>Somebody has woken, and the hero's visit is over.</summary>
public class ElderGodAreaExitWin : Window
{
    const float ShownAfter = 2, Refreshes = 0.5f;

    Box? m_Content;
    Label? m_ExitTimer;
    PressButton? m_Exit;
    float timer, shows;

    static DungeonModel Model => ModelCenter.Instance.GetModel<DungeonModel>();

    protected override void AddListeners() => m_Exit.AddListener(Model.ExitCurrentDungeon);

    protected override void OnPreOpen()
    {
        m_Content.SetActive(false);
        (timer, shows) = (0, Clocks.Game + ShownAfter);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        m_Content.SetActive(Clocks.Game >= shows);
        double left = (Model.GetCoolDownEndTime(DungeonCoolDownType.LeaveMap) - TimeUtility.ServerNow).TotalSeconds;
        m_ExitTimer.SetActive(left > 0);
        if (left <= 0 || (timer -= Clocks.Step) >= 0) return;
        timer += Refreshes;
        m_ExitTimer.Write(Language.Get("DungeonVictoryWin_Btn_Exit_1", (int)Math.Min(left, int.MaxValue)));
    }
}
