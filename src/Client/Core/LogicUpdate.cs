/// <summary>Calls a method repeatedly at an interval of game time, at most once per frame.</summary>
public class LogicUpdate(float stepInterval)
{
    public const float MinStepSeconds = 0.033333f;

    readonly float stepInterval = Math.Clamp(stepInterval, MinStepSeconds, float.MaxValue);
    float nextUpdateTime;
    Action? update;

    /// <summary>True once stopped. <see cref="LogicEngine"/> removes the object in its next update.</summary>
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

    /// <summary>
    /// The next interval starts now, so delayed calls aren't made up for. It starts before the call, so that a call that throws isn't repeated
    /// every frame.
    /// </summary>
    internal void RunWhenDue()
    {
        float now = Clocks.Game;
        if (now < nextUpdateTime) return;
        nextUpdateTime = now + stepInterval;
        update?.Invoke();
    }
}

/// <summary>Updates all running <see cref="LogicUpdate"/> objects, the newest first.</summary>
public class LogicEngine : SingletonMonobehaviour<LogicEngine>
{
    readonly List<LogicUpdate> logicUpdates = [];

    public void Register(LogicUpdate logicUpdate)
    {
        if (!logicUpdates.Contains(logicUpdate)) logicUpdates.Add(logicUpdate);
    }

    [PublicApi] public void UnRegister(LogicUpdate logicUpdate) => logicUpdates.Remove(logicUpdate);

    protected override void OnStep()
    {
        for (int i = logicUpdates.Count - 1; i >= 0; i--)
        {
            if (i >= logicUpdates.Count) continue;
            var update = logicUpdates[i];
            if (update.destroyDirty) { logicUpdates.RemoveAt(i); continue; }
            try { update.RunWhenDue(); }
            catch (Exception failure) { LogBook.Exception(failure, update.GetType().Name); }
        }
    }
}
