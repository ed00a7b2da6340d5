using System.Collections;

namespace Vexal.UI;

/// <summary>A dungeon has ended. After a moment the window says how; its button takes the hero home, or the time does.</summary>
public abstract class DungeonEndWin : Window
{
    const float Milliseconds = 0.001f;

    protected TreeObject m_ContainerPoivt;
    protected PressButton? m_Exit;
    protected Label? m_ExitTimer;
    protected int shownSeconds;

    protected static DungeonModel Model => DungeonModel.Instance;
    protected static DungeonResult Result => Model.dungeonResult;
    protected static IceCrystalVeinModel IceModel => IceCrystalVeinModel.Instance;
    protected static int MapId => PlayerDatas.Instance.baseData.MapID;

    /// <summary>Whose moment it is.</summary>
    protected abstract int EndedMap { get; }
    protected abstract void Display();
    /// <summary>Seconds until the window has something to say.</summary>
    protected virtual float Delay => (DungeonOpenTimeConfig.Get(EndedMap)?.DelayTime ?? 0) * Milliseconds;

    /// <summary>Out by the door through which he came in: some dungeons are played by the client, others by the server.</summary>
    protected virtual void ExitDungeon() => PlaceRules.Here.Leave();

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
        Display();
        ShowHero(m_ContainerPoivt);
    }

    /// <summary>He stands there in what he has fought in; who has lost sits down.</summary>
    internal static void ShowHero(TreeObject outcome)
    {
        if (outcome.Below<ModelView>(true) is not { } stage) return;
        int job = PlayerDatas.Instance.baseData.Job;
        if (stage.Owner.Name == "Loser") UI3DModelExhibition.Instance.ShowSitDownPlayer(stage, job);
        else UI3DModelExhibition.Instance.ShowPlayer(stage, job, isDialogue: false);
    }

    protected override void OnAfterOpen() { if (MapId == MapIds.IceVein) IceModel.IsIceCrystalVein_Copy = true; }

    /// <summary>The next gallery of the vein waits for him.</summary>
    protected override void OnAfterClose()
    {
        UI3DModelExhibition.Instance.StopShow();
        if (!IceModel.IsIceCrystalVein_Copy) return;
        IceModel.IsIceCrystalVein_Copy = false;
        PopupWindowsProcessor.Instance.Add("IceCrystalVeinWin", 0);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        int seconds = (int)Math.Max(0, (Model.GetCoolDownEndTime(DungeonCoolDownType.LeaveMap) - TimeUtility.ServerNow).TotalSeconds);
        if (m_ExitTimer is null || seconds == shownSeconds) return;
        shownSeconds = seconds;
        DrawExitTimer(seconds);
    }

    protected virtual void DrawExitTimer(int seconds) { if (m_ExitTimer is { } text) text.Text = Language.Get("DungeonVictoryWin_Btn_Exit_1", seconds); }
}
