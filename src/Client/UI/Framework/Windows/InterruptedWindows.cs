using Vexal.UI;

/// <summary>
/// When a dungeon ends, all windows close, also the one that the player is using. This class opens it again as soon as the hero is outside or on the
/// next floor, with everything that the player had typed.
/// </summary>
public class InterruptedWindows : SingletonMonobehaviour<InterruptedWindows>
{
    /// <summary>Seconds after the return in which the windows can open. Later the player has gone on to something else.</summary>
    const float MaxSecondsAfterReturn = 3;
    /// <summary>Seconds that the press which closes a result may last.</summary>
    const float PressSeconds = 0.2f;

    /// <summary>Windows that show what the player has just got. They have no cross, but he hasn't seen it yet.</summary>
    static readonly string[] gainWindows =
    [
        nameof(HappyXBGetItemWin), nameof(BoxGetItemWin), nameof(WishingGetItemWin), nameof(BestLuckyTreasureItemWin), nameof(ExchangeGetItemWin),
        nameof(DecomposeGetItemWin),
    ];

    /// <summary>Names of the closed windows, from the lowest to the topmost, with their tabs.</summary>
    (string Name, int Tab)[] closed = [];
    readonly List<(TextEntry Field, string Text)> typed = [];
    /// <summary>Real time at which the player last had to look at a result or a loading screen.</summary>
    double returnedAt;

    static WindowCenter Center => WindowCenter.Instance;

    protected override void OnCreated() => GameNetSystem.logOutEvent += Forget;

    void Forget()
    {
        closed = [];
        typed.Clear();
    }

    /// <summary>Called before all windows close for a reason that isn't the player's press.</summary>
    internal void Remember()
    {
        // If the player has left his computer, the window would only keep his hero from going on.
        if (!PlayerActivity.IsPresent) return;
        Window[] used = [.. Center.GetAll().Select(Center.Get).OfType<Window>().Where(IsUsedByPlayer)
            .OrderBy(static window => (window.windowInfo.windowType, window.At.Order))];
        // Between the result and the next map nothing else is open.
        if (used.Length == 0) return;
        Forget();
        closed = [.. used.Select(static window => (window.Name, window.functionOrder))];
        typed.AddRange(used.SelectMany(static window => window.Owner.FindAllBelow<TextEntry>())
            .Where(static field => field.Text != "").Select(static field => (field, field.Text)));
        returnedAt = Clocks.ExactReal;
    }

    /// <summary>
    /// True for an open window with a cross. Results and dialogues have none, a question is asked again with the next press, and the map is that of
    /// the dungeon.
    /// </summary>
    static bool IsUsedByPlayer(Window? window) =>
        window.IfAlive() is { IsShown: true, windowInfo.windowType: WindowType.Normal or WindowType.Modal } and not (IQuestionDialog or LocalMapWin)
            && !WindowConfig.IsChildWindow(window!.Name)
            && (gainWindows.Contains(window.Name)
                || window.Owner.FindAllBelow<EscapeTarget>().Exists(static button => button.Owner.Name is "Close" or "Btn_Close"));

    protected override void OnLateStep()
    {
        if (closed.Length > 0) TryReopen(); else if (typed.Count > 0) RestoreTexts();
    }

    void TryReopen()
    {
        if (IsResultOrLoadingShown) returnedAt = Clocks.ExactReal;
        else if (Input.PressTime > returnedAt + PressSeconds || Clocks.ExactReal - returnedAt > MaxSecondsAfterReturn) Forget();
        else if (Center.IsOpen<MainInterfaceWin>() && !Center.ExistAnyFullScreenOrMaskWin() && !Center.ExistAnyWinAboveMain()
            && !NewBieCenter.Instance.inGuiding)
        {
            foreach (var (name, tab) in closed) Center.Open(name, false, tab);
            closed = [];
        }
    }

    /// <summary>The layout of a result may have to be loaded first.</summary>
    static bool IsResultOrLoadingShown => StageLoad.Instance.isLoading || Center.asyncLoad.HasTasks
        || DungeonModel.Instance.dungeonFightStage == DungeonFightStage.ExitPrepare && MapUtility.IsDungeon(PlayerDatas.Instance.baseData.MapID)
        || Center.GetAll().Exists(static name => Center.Get(name).IfAlive() is { IsShown: true } and (DungeonEndWin or DungeonAdventureVictoryWin));

    /// <summary>A window empties its fields when it opens, and its page opens one frame after it.</summary>
    void RestoreTexts()
    {
        foreach (var (field, text) in typed) if (field is { IsDestroyed: false, Owner.IsActiveInTree: true }) field.Text = text;
        typed.RemoveAll(static one => one.Field is not { IsDestroyed: false, Owner.IsActiveInTree: false });
        if (Clocks.ExactReal - returnedAt > MaxSecondsAfterReturn) typed.Clear();
    }
}
