using Vexal.UI;

/// <summary>Carries out one load: its tasks one after another, over as many frames as they take.</summary>
public partial class StageLoadProcessor : Component
{
    /// <summary>One step of a load. It begins, steps and, if it is done by then, ends in the same frame.</summary>
    public abstract class StageLoadTask(StageLoad.StageLoadCommand command, float exceptedWeight, float duration = 0)
    {
        protected readonly StageLoad.StageLoadCommand command = command;
        protected readonly float duration = duration;
        protected float timer;

        public StageLoad.StageLoadCommand Command => command;
        /// <summary>How long it may take, compared with the others.</summary>
        public float exceptedWeight { get; } = exceptedWeight;
        /// <summary>Its share of the whole load.</summary>
        public float weight { get; internal set; }
        public bool done { get; protected set; }
        /// <summary>0 to 1; whoever waits for others may pass that.</summary>
        public float progress { get; protected set; }

        public virtual void Begin() { }
        public virtual void Update() { }
        public virtual void End() { }

        /// <summary>Waits for somebody else and shows the time that this usually takes.</summary>
        protected void WaitFor(bool come)
        {
            timer += Clocks.Step;
            (done, progress) = (come, come ? 1 : timer / duration);
        }
    }

    /// <summary>The bar never begins at nothing.</summary>
    float progressBuf = 0.1f;
    StageLoadTask? currentTask;
    Queue<StageLoadTask> tasks = [];

    /// <summary>0 to 1, for the loading window.</summary>
    public float progress { get; private set; }

    public void Begin(Queue<StageLoadTask> tasks)
    {
        this.tasks = tasks;
        float all = tasks.Sum(task => task.exceptedWeight);
        foreach (var task in tasks) task.weight = task.exceptedWeight / all;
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
