namespace Vexal.UI;

/// <summary>
/// A time of the dungeon over the world. It follows the dungeon's countdowns while it is open, and is empty when its time is over.
/// Duels between servers have countdowns of their own.
/// </summary>
public abstract class DungeonTimeWindow : Window
{
    TreeObject m_CoolDownContainer;
    protected Label m_CoolDown;
    int written = -1;

    protected static DungeonModel Model => DungeonModel.Instance;
    protected static bool IsRunning(DungeonCoolDownType type) => Model.GetCoolDownEndTime(type) > TimeUtility.ServerNow;

    protected DateTime EndTime { get; private set; } = TimeUtility.OriginalTime;

    /// <summary>When the time is over that the window shows.</summary>
    protected abstract DateTime ReadEnd();
    protected abstract bool Concerns(DungeonCoolDownType type);
    protected abstract string Write(int seconds);

    protected override void OnPreOpen()
    {
        Model.dungeonCoolDownEvent += OnCoolDown;
        Read();
    }

    protected override void OnPreClose() => Model.dungeonCoolDownEvent -= OnCoolDown;

    void OnCoolDown(DungeonCoolDownType type) { if (Concerns(type)) Read(); }

    void Read()
    {
        EndTime = CrossServerUtility.IsCrossServerOneVsOne() ? TimeUtility.ServerNow : ReadEnd();
        Draw();
    }

    protected override void LateUpdate() => Draw();

    void Draw()
    {
        var left = EndTime - TimeUtility.ServerNow;
        m_CoolDownContainer.Active = left > TimeSpan.Zero;
        int seconds = (int)left.TotalSeconds;
        if (left <= TimeSpan.Zero || seconds == written) return;
        written = seconds;
        m_CoolDown.Text = Write(seconds);
    }
}
