using System.Collections;

namespace Vexal.UI;

/// <summary>
/// What all windows share that end a dungeon: they wait until the last blow has been seen, and count down until the server takes the
/// hero home. After the ice vein its window comes back.
/// </summary>
public abstract class DungeonEndWindow : Window
{
    const int VeinMap = IceCrystalVeinModel.ICECRYSTALVEIN_MAPID;
    const float Milliseconds = 0.001f;

    protected Box? m_ContainerPoivt;
    protected PressButton? m_Exit;
    protected Label? m_ExitTimer;
    int shownSeconds = -1;

    public static DungeonModel dungeonModel => ModelCenter.Instance.GetModel<DungeonModel>();
    static IceCrystalVeinModel Vein => ModelCenter.Instance.GetModel<IceCrystalVeinModel>();
    protected static int DataMap => dungeonModel.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID);

    /// <summary>All that the window has to tell.</summary>
    protected abstract void Display();

    protected override void AddListeners() => m_Exit.AddListener(ExitDungeon);

    protected override void OnPreOpen()
    {
        shownSeconds = -1;
        m_ContainerPoivt.SetActive(false);
    }

    protected override void OnActived() => StartRoutine(ShowLater());

    IEnumerator ShowLater()
    {
        yield return Waits.Seconds((DungeonOpenTimeConfig.Get(DataMap)?.DelayTime ?? 0) * Milliseconds);
        m_ContainerPoivt.SetActive(true);
        Display();
    }

    protected override void OnAfterOpen() { if (PlayerDatas.Instance.baseData.MapID == VeinMap) Vein.IsIceCrystalVein_Copy = true; }
    protected override void OnPreClose() => StopRoutines();

    protected override void OnAfterClose()
    {
        if (!Vein.IsIceCrystalVein_Copy) return;
        Vein.IsIceCrystalVein_Copy = false;
        PopupWindowsProcessor.Instance.Add(nameof(IceCrystalVeinWin));
    }

    protected override void LateUpdate()
    {
        int seconds = (int)Math.Clamp((dungeonModel.GetCoolDownEndTime(DungeonCoolDownType.LeaveMap) - TimeUtility.ServerNow).TotalSeconds, 0, int.MaxValue);
        if (seconds != shownSeconds) DrawExitTimer(shownSeconds = seconds);
    }

    public virtual void DrawExitTimer(int seconds) { if (m_ExitTimer.Live() is { } text) text.Text = Language.Get("DungeonVictoryWin_Btn_Exit_1", seconds); }

    public virtual void ExitDungeon() => dungeonModel.ExitCurrentDungeon();
}

/// <summary>The dungeon was lost.</summary>
public class DungeonDefeatedWin : DungeonEndWindow
{
    protected override void Display() { }

    public override void ExitDungeon()
    {
        base.ExitDungeon();
        CloseClick();
    }
}
