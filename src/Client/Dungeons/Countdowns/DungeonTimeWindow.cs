namespace Vexal.UI;

/// <summary>
/// Base of the countdowns that are shown during a dungeon. The window updates when the server changes the time, and is hidden when the time is
/// over. Duels between servers have countdowns of their own.
/// </summary>
public abstract class DungeonTimeWindow : Window
{
    TreeObject m_CoolDownContainer;
    protected Label m_CoolDown;
    int shownSeconds = -1;

    protected static DungeonModel Model => DungeonModel.Instance;
    protected static bool IsRunning(DungeonCoolDownType type) => Model.GetCoolDownEndTime(type) > TimeUtility.ServerNow;

    protected DateTime EndTime { get; private set; } = TimeUtility.OriginalTime;

    /// <summary>The end of the time that the window counts down.</summary>
    protected abstract DateTime GetEndTime();
    protected abstract bool ShowsType(DungeonCoolDownType type);
    protected abstract string Format(int seconds);

    protected override void OnPreOpen()
    {
        Model.dungeonCoolDownEvent += OnCoolDown;
        UpdateEndTime();
    }

    protected override void OnPreClose() => Model.dungeonCoolDownEvent -= OnCoolDown;

    void OnCoolDown(DungeonCoolDownType type) { if (ShowsType(type)) UpdateEndTime(); }

    void UpdateEndTime()
    {
        EndTime = CrossServerUtility.IsCrossServerOneVsOne() ? TimeUtility.ServerNow : GetEndTime();
        UpdateText();
    }

    protected override void LateUpdate() => UpdateText();

    void UpdateText()
    {
        var left = EndTime - TimeUtility.ServerNow;
        m_CoolDownContainer.Active = left > TimeSpan.Zero;
        int seconds = (int)left.TotalSeconds;
        if (left <= TimeSpan.Zero || seconds == shownSeconds) return;
        shownSeconds = seconds;
        m_CoolDown.Text = Format(seconds);
    }
}
