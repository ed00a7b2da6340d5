namespace Vexal.UI;

/// <summary>Loads the layouts of windows in the background, one after another.</summary>
public class WindowAsyncLoad : Component
{
    readonly List<Task> taskQueue = [];
    Task? currentTask;

    public bool busy => currentTask is not null;
    public bool IsLoading(string name) => currentTask?.windowName == name || taskQueue.Exists(one => one.windowName == name);

    public void PushTask(Task task)
    {
        if (!taskQueue.Exists(one => one.windowName == task.windowName)) taskQueue.Add(task);
    }

    public void StopTask(string name)
    {
        if (taskQueue.FindLast(one => one.windowName == name) is { } waiting) { waiting.Dispose(); taskQueue.Remove(waiting); }
        if (currentTask?.windowName == name) StopCurrentTask();
    }

    public void StopAllTasks()
    {
        foreach (var task in taskQueue.ToArray()) task.Dispose();
        taskQueue.Clear();
        if (busy) StopCurrentTask();
    }

    void StopCurrentTask()
    {
        currentTask!.Dispose();
        currentTask = null;
        NetLinkWin.Hide();
    }

    protected override void OnLateStep()
    {
        if (!busy && taskQueue.Count > 0) StartNextTask();
    }

    /// <summary>A separate method, because the callback's closure would otherwise be allocated in every frame, even without a task.</summary>
    void StartNextTask()
    {
        var task = currentTask = taskQueue[0];
        taskQueue.RemoveAt(0);
        if (task.windowName != "NetLinkWin") NetLinkWin.Show(0.5f);
        UILoader.LoadWindowAsync(task.windowName, (ok, asset) => CompleteTask(task, ok, asset));
    }

    /// <summary>Completes the current task. Results of tasks that were stopped in the meantime are ignored.</summary>
    void CompleteTask(Task task, bool ok, LiveObject? asset)
    {
        if (task != currentTask) return;
        currentTask = null;
        NetLinkWin.Hide();
        try { task.Report(ok && asset != null, asset); }
        catch (Exception failure) { LogBook.Exception(failure, task.windowName); }
    }

    /// <summary>Loads one window.</summary>
    public class Task(string windowName, Action<bool, LiveObject?>? callBack)
    {
        bool result;
        LiveObject? asset;

        public TaskGroup? taskGroup { get; set; }
        public string windowName { get; set; } = windowName;
        public bool ready { get; private set; }

        [PublicApi] public void Bind(TaskGroup group) => taskGroup = group;

        public void Report(bool ok, LiveObject? loaded)
        {
            (result, asset) = (ok, loaded);
            if (taskGroup is null) { Done(); return; }
            ready = true;
            taskGroup.NotifyTaskState(this);
        }

        public void Done()
        {
            var handler = callBack;
            callBack = null;
            handler?.Invoke(result, asset);
        }

        public void Dispose()
        {
            callBack = null;
            taskGroup?.RemoveTask(this);
        }
    }

    /// <summary>Tasks whose callbacks are called together, once all are ready.</summary>
    public class TaskGroup
    {
        readonly List<Task> tasks = [];
        [PublicApi] public void AddTask(Task task) { if (!tasks.Contains(task)) tasks.Add(task); }
        public void RemoveTask(Task task) => tasks.Remove(task);
        public void NotifyTaskState(Task task) { if (tasks.TrueForAll(one => one.ready)) foreach (var one in tasks.ToArray()) one.Done(); }
    }
}
