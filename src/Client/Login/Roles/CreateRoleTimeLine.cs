/// <summary>Runs actions at given times, each once.</summary>
public class CreateRoleTimeLine
{
    public class Node(float time, Action? task)
    {
        public bool executed { get; internal set; }
        public float time { get; } = time;

        public void Execute()
        {
            executed = true;
            task?.Invoke();
        }
    }

    readonly List<Node> nodes = [];
    readonly LogicUpdate update = new(LogicUpdate.MinStepSeconds);
    Action? onComplete;

    /// <summary>True from Begin until all actions have run and the callback was called.</summary>
    public bool busying { get; private set; }

    public CreateRoleTimeLine() => update.Start(OnUpdate);

    /// <param name="time">Seconds from now.</param>
    public void AddNone(float time, Action? task) => nodes.Add(new(Clocks.Game + time, task));
    public void ClearNode() => nodes.Clear();
    public void OnComplete(Action? onComplete) => this.onComplete = onComplete;
    public void Begin() => busying = true;
    public void Reset() => nodes.ForEach(static node => node.executed = false);

    public void Stop()
    {
        Reset();
        busying = false;
    }

    void OnUpdate()
    {
        // An index loop, because an action can add new ones.
        for (int i = 0; i < nodes.Count; i++) if (!nodes[i].executed && nodes[i].time <= Clocks.Game) nodes[i].Execute();
        if (!busying || !nodes.TrueForAll(static node => node.executed)) return;
        busying = false;
        onComplete?.Invoke();
    }

    public void Dispose()
    {
        ClearNode();
        update.Destroy();
    }
}
