/// <summary>Runs a callback again and again in game time, at most once a frame.</summary>
public class LogicUpdate(float stepInterval)
{
    public const float ShortestStep = 0.033333f;

    readonly float stepInterval = Math.Clamp(stepInterval, ShortestStep, float.MaxValue);
    float nextUpdateTime;
    Action? update;

    /// <summary>Stopped; the engine drops it at its next visit.</summary>
    public bool destroyDirty { get; set; }

    public void Start(Action callback)
    {
        destroyDirty = false;
        update = callback;
        LogicEngine.Instance.Register(this);
    }

    public void Destroy()
    {
        update = null;
        if (destroyDirty) return;
        destroyDirty = true;
        OnDestroy();
    }

    protected virtual void OnDestroy() { }

    /// <summary>The next run counts from this one, so a late run is not made up and a failing one waits its turn.</summary>
    internal void RunWhenDue()
    {
        float now = Clocks.Game;
        if (now < nextUpdateTime) return;
        nextUpdateTime = now + stepInterval;
        update?.Invoke();
    }
}

/// <summary>Steps all started <see cref="LogicUpdate"/>s, the newest first.</summary>
public class LogicEngine : SingletonMonobehaviour<LogicEngine>
{
    readonly List<LogicUpdate> logicUpdates = [];

    public void Register(LogicUpdate logicUpdate)
    {
        if (!logicUpdates.Contains(logicUpdate)) logicUpdates.Add(logicUpdate);
    }

    public void UnRegister(LogicUpdate logicUpdate) => logicUpdates.Remove(logicUpdate);

    protected override void OnStep()
    {
        for (int i = logicUpdates.Count - 1; i >= 0; i--)
        {
            if (i >= logicUpdates.Count) continue;
            var one = logicUpdates[i];
            if (one.destroyDirty) { logicUpdates.RemoveAt(i); continue; }
            try { one.RunWhenDue(); }
            catch (Exception failure) { LogBook.Exception(failure, one.GetType().Name); }
        }
    }
}
