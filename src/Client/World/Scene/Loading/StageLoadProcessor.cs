using Vexal.UI;

/// <summary>Runs the tasks of one load command one after another, over several frames.</summary>
public partial class StageLoadProcessor : Component
{
    /// <summary>One step of loading. It can begin, update and end within one frame.</summary>
    public abstract class StageLoadTask(StageLoad.StageLoadCommand command, float exceptedWeight, float duration = 0)
    {
        protected readonly StageLoad.StageLoadCommand command = command;
        protected readonly float duration = duration;
        protected float timer;

        public StageLoad.StageLoadCommand Command => command;
        /// <summary>Expected duration, relative to the other tasks.</summary>
        public float exceptedWeight { get; } = exceptedWeight;
        /// <summary>Share of the whole loading time.</summary>
        public float weight { get; internal set; }
        public bool done { get; protected set; }
        /// <summary>From 0 to 1. Tasks that wait for a server can exceed 1.</summary>
        public float progress { get; protected set; }

        public virtual void Begin() { }
        public virtual void Update() { }
        public virtual void End() { }

        /// <summary>Waits for an outside event. The progress assumes the usual duration.</summary>
        protected void WaitFor(bool isDone)
        {
            timer += Clocks.Step;
            (done, progress) = (isDone, isDone ? 1 : timer / duration);
        }
    }

    /// <summary>The loading bar starts at a tenth instead of being empty.</summary>
    float progressBuf = 0.1f;
    StageLoadTask? currentTask;
    Queue<StageLoadTask> tasks = [];

    /// <summary>From 0 to 1, for the loading window.</summary>
    public float progress { get; private set; }

    public void Begin(Queue<StageLoadTask> tasks)
    {
        this.tasks = tasks;
        float totalWeight = tasks.Sum(task => task.exceptedWeight);
        foreach (var task in tasks) task.weight = task.exceptedWeight / totalWeight;
    }

    protected override void OnStep()
    {
        if (currentTask is null)
        {
            if (!tasks.TryDequeue(out currentTask)) return;
            currentTask.Begin();
        }
        var task = currentTask;
        task.Update();
        if (!task.done) { progress = Math.Clamp(progressBuf + task.weight * task.progress, 0, 1); return; }
        progressBuf += task.weight;
        task.End();
        currentTask = null;
        if (tasks.Count == 0) Complete(task.Command.toMapId, task.Command.toLineId, task.Command.needLoadResource);
    }

    static void Complete(int mapId, int lineId, bool record)
    {
        WindowCenter.Instance.Close<LoadingWin>();
        StageLoad.Instance.ReportComplete(mapId, lineId, record);
    }
}
