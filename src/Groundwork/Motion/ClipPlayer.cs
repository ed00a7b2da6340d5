namespace Groundwork;

/// <summary>Plays a single animation clip on its object.</summary>
public class ClipPlayer : AnimationComponent
{
    [Kept] MotionClip? clip;
    /// <summary>True to start when the object becomes active.</summary>
    public bool PlaysAtStart;
    public float Speed = 1;
    double time;

    public MotionClip? Clip { get => clip.IfAlive(); set => clip = value; }
    public bool Playing { get; private set; }
    /// <summary>The time as a multiple of the clip's length; 1.5 is the middle of the second run.</summary>
    public float Time => (float)time;
    public event Action? Ended;

    /// <summary>Starts slightly before 0, so that events at time 0 are called as well.</summary>
    public void Play() => (Playing, time) = (Clip is not null, -1e-6f);
    public void Play(MotionClip? other) { clip = other; Play(); }
    /// <summary>Stops at the current position.</summary>
    public void Stop() => Playing = false;

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        if (PlaysAtStart) Play();
    }

    private protected override void Advance(float step)
    {
        if (!Playing || Clip is not { } present) return;
        double before = time;
        time += step * Speed / present.Length;
        present.ApplyPose(Owner, time);
        ClipEvent.RunBetween(present.Events, Owner, before, time, present.Loops);
        if (present.Loops || time < 1 || !Playing || clip != present) return;
        Playing = false;
        Signals.RaiseEach(Ended);
    }
}

/// <summary>
/// Plays animation clips one after another: the first is set, others are added to a queue. Names are those of the model's clips, or of files in
/// assets/clips without the prefix.
/// </summary>
public class ClipQueuePlayer : AnimationComponent
{
    public string Prefix = "";
    readonly Queue<(string Name, bool Loops)> queue = [];
    readonly List<(Transform Part, Vector3 At, Quaternion Turn, Vector3 Size)> initialPose = [];
    (string Name, bool Loops) present;
    double time;

    /// <summary>Name of the current clip; "" if none is playing.</summary>
    public string CurrentName => present.Name ?? "";
    /// <summary>Raised with the clip's name after each run.</summary>
    public event Action<string>? RoundEnded;

    public void Play(string name, bool loops = false)
    {
        queue.Clear();
        (present, time) = ((name, loops), 0);
    }

    public void Queue(string name, bool loops = false)
    {
        if (CurrentName == "") Play(name, loops); else queue.Enqueue((name, loops));
    }

    public void Stop() { queue.Clear(); present = default; }

    /// <summary>Moves all parts back to their positions before the first clip. The current clip continues.</summary>
    public void ResetPose()
    {
        foreach (var (part, at, turn, size) in initialPose) if (!part.Owner.IsDestroyed)
            (part.LocalPosition, part.LocalRotation, part.Scale) = (at, turn, size);
    }

    protected internal override void OnCreated()
    {
        SavePose(At);

        void SavePose(Transform part)
        {
            foreach (var child in part.ChildList) { initialPose.Add((child, child.LocalPosition, child.LocalRotation, child.Scale)); SavePose(child); }
        }
    }

    private protected override void Advance(float step)
    {
        if (CurrentName == "") return;
        var figure = Owner.FindBelow<ModelPose>(true);
        var clip = MotionClip.Find(Prefix + CurrentName);
        float length = figure?.HasClip(CurrentName) == true ? figure.GetLength(CurrentName) : clip?.Length ?? 1;
        double before = time;
        time += step / length;
        if (figure is not null) figure.SetPose(CurrentName, time); else clip?.ApplyPose(Owner, time);
        bool hasRoundEnded = Math.Floor(time) > Math.Floor(before) && (present.Loops || before < 1);
        var ended = CurrentName;
        if ((hasRoundEnded || (!present.Loops && time >= 1)) && queue.TryDequeue(out var next)) (present, time) = (next, 0);
        if (hasRoundEnded) Signals.RaiseEach(RoundEnded, ended);
    }
}
