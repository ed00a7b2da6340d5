using System.Collections;

namespace Vexal.UI;

/// <summary>Base of all dungeon result windows. The result appears after a delay. The hero leaves with the button or when the time is over.</summary>
public abstract class DungeonEndWin : Window
{
    const float SecondsPerMillisecond = 0.001f;

    protected TreeObject m_ContainerPoivt;
    protected PressButton? m_Exit;
    protected Label? m_ExitTimer;
    protected int shownSeconds;
    static DungeonEndWin? lastShown;

    /// <summary>True while the player sees a result. Its window opens before, while the hero still picks up the last drops.</summary>
    internal static bool IsResultVisible => lastShown.IfAlive() is { IsShown: true, m_ContainerPoivt.Active: true };

    protected static DungeonModel Model => DungeonModel.Instance;
    protected static DungeonResult Result => Model.dungeonResult;
    protected static IceCrystalVeinModel IceModel => IceCrystalVeinModel.Instance;
    protected static int MapId => PlayerDatas.Instance.baseData.MapID;

    /// <summary>Data map of the dungeon that has ended. Its settings give the delay.</summary>
    protected abstract int EndedMap { get; }
    protected abstract void Display();
    /// <summary>Seconds until the result appears.</summary>
    protected virtual float Delay => (DungeonOpenTimeConfig.Get(EndedMap)?.DelayTime ?? 0) * SecondsPerMillisecond;

    /// <summary>Leaves in the way that fits the dungeon. Some are simulated by the client.</summary>
    protected virtual void ExitDungeon() => MapRules.Current.Leave();

    protected override void AddListeners() => m_Exit?.SetListener(ExitDungeon);

    protected override void OnPreOpen()
    {
        shownSeconds = -1;
        m_ContainerPoivt.Active = false;
    }

    protected override void OnActived()
    {
        base.OnActived();
        StartRoutine(ShowLater());
    }

    IEnumerator ShowLater()
    {
        yield return Waits.Seconds(Delay);
        Pointer.IgnoreLatePress(Owner);
        lastShown = this;
        Display();
        ShowHero(m_ContainerPoivt);
    }

    /// <summary>Shows the hero's model with his equipment. After a defeat he sits.</summary>
    internal static void ShowHero(TreeObject resultPanel)
    {
        if (resultPanel.FindBelow<ModelView>(true) is not { } stage) return;
        int job = PlayerDatas.Instance.baseData.Job;
        if (stage.Owner.Name == "Loser") UI3DModelExhibition.Instance.ShowSitDownPlayer(stage, job);
        else UI3DModelExhibition.Instance.ShowPlayer(stage, job, isDialogue: false);
    }

    protected override void OnAfterOpen() { if (MapId == MapIds.IceVein) IceModel.IsIceCrystalVein_Copy = true; }

    /// <summary>After a stage of the ice vein, its window opens again.</summary>
    protected override void OnAfterClose()
    {
        UI3DModelExhibition.Instance.StopShow();
        if (!IceModel.IsIceCrystalVein_Copy) return;
        IceModel.IsIceCrystalVein_Copy = false;
        PopupWindowsProcessor.Instance.Add("IceCrystalVeinWin");
    }

    /// <summary>Seconds until the hero leaves.</summary>
    static int SecondsLeft => (int)Math.Max(0, (Model.GetCoolDownEndTime(DungeonCoolDownType.LeaveMap) - TimeUtility.ServerNow).TotalSeconds);

    protected override void LateUpdate()
    {
        base.LateUpdate();
        int seconds = SecondsLeft;
        if (m_ExitTimer is null || seconds == shownSeconds) return;
        shownSeconds = seconds;
        DrawExitTimer(seconds);
    }

    protected virtual void DrawExitTimer(int seconds) { if (m_ExitTimer is { } text) text.Text = Language.Get("DungeonVictoryWin_Btn_Exit_1", seconds); }
}
