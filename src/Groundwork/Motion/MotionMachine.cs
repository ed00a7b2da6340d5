namespace Groundwork;

/// <summary>
/// Plays the animation states of a model. The parameter "Action" decides which state follows. Calls the hooks of each state. Changes requested in
/// a frame take effect after the frame's steps and coroutines.
/// </summary>
public class MotionMachine : Mover
{
    [Kept] MachineAsset? asset;
    int[] values = [];
    readonly Dictionary<int, StateHook[]> hooks = [];
    MachineState? state, last;
    float time, lastTime, blended, blend;
    /// <summary>True during a cross-fade. Until it ends, the old state is still the current one.</summary>
    bool fades;
    (MachineState State, float Time, float? Fade)? wanted;
    bool changing;
    ModelPose? pose;
    bool sought;

    /// <summary>1 is the normal speed. At 0 the model stands still, but its hooks are still called.</summary>
    public float Speed = 1;

    public MachineAsset? Asset
    {
        get => asset.Live();
        set
        {
            if (asset == value) return;
            asset = value;
            Forget();
        }
    }

    void Forget()
    {
        values = new int[asset?.Parameters.Count ?? 0];
        hooks.Clear();
        (state, last, wanted, fades) = (null, null, null, false);
    }

    public int ParameterCount => Ready ? values.Length : 0;

    /// <summary>A parameter by the hash of its name. Unknown parameters are 0 and can't be set.</summary>
    public int this[int parameter]
    {
        get => PlaceOf(parameter) is >= 0 and var at ? values[at] : 0;
        set { if (PlaceOf(parameter) is >= 0 and var at) values[at] = value; }
    }

    int PlaceOf(int parameter)
    {
        if (Ready) for (int i = 0; i < values.Length; i++) if (asset!.Parameters[i] == parameter) return i;
        return -1;
    }

    /// <summary>True if there is an asset. Also initializes the parameters of a copied object, which has only the asset.</summary>
    bool Ready
    {
        get
        {
            if (asset.Live() is null) return false;
            if (values.Length != asset!.Parameters.Count) Forget();
            return true;
        }
    }

    public bool Has(int state) => Ready && asset!.Find(state) is not null;

    /// <summary>Starts a state, even if it is already playing. Does nothing if the state is unknown. Only the last call in a frame counts.</summary>
    public void Play(int state, float time = 0) { if (Ready && asset!.Find(state) is { } found) wanted = (found, time, null); }
    public void Play(string state, float time = 0) => Play(MachineAsset.Hash(state), time);
    public void CrossFade(int state, float seconds, float time = 0) { if (Ready && asset!.Find(state) is { } found) wanted = (found, time, MathF.Max(seconds, 0)); }

    /// <summary>The current state. During a cross-fade this is the old one.</summary>
    public StateInfo Current => fades ? Info(last, lastTime) : Info(state, time);
    /// <summary>The target of a cross-fade. Its hash is 0 if there is none.</summary>
    public StateInfo Next => fades ? Info(state, time) : default;
    public bool InTransition => fades;
    public int ClipsPlaying => state is null ? 0 : 1;

    StateInfo Info(MachineState? one, float at) => one is null ? default : new(one.Hash, at, LengthOf(one), one.Loops);

    /// <summary>Returns this machine's hook of the given class, to set its fields.</summary>
    public T? Hook<T>() where T : StateHook
    {
        if (!Ready) return null;
        foreach (var one in asset!.States) foreach (var hook in HooksOf(one)) if (hook is T found) return found;
        return null;
    }

    StateHook[] HooksOf(MachineState one)
    {
        if (hooks.TryGetValue(one.Hash, out var made)) return made;
        return hooks[one.Hash] = one.MakeHooks(asset!.Name);
    }

    /// <summary>Applies requested changes at once and advances the animation by this many seconds.</summary>
    public void Evaluate(float step)
    {
        if (!Ready || changing) return;
        changing = true;
        try { Go(step); }
        finally { changing = false; }
    }

    void Go(float step)
    {
        bool entered = Change();
        if (state is null) return;
        float before = entered && time == 0 ? -1e-6f : time;
        Move(step * Speed);
        var machine = asset;
        ClipEvent.Pass(state.Events, Owner, before, time, state.Loops);
        if (!entered && !Gone && asset == machine) Tell(state, time, static (hook, one, info) => hook.OnStateStep(one, info, 0));
        if (!Gone && asset == machine) Pose();
    }

    void Move(float step)
    {
        time += step / LengthOf(state!);
        if (last is null) return;
        lastTime += step / LengthOf(last);
        blended += step;
        if (blended >= blend) (last, fades) = (null, false);
    }

    bool Change()
    {
        if (state is null && wanted is null) wanted = (asset!.Start, 0, null);
        if (wanted is null && !Over) return false;
        var chosen = wanted;
        wanted = null;
        var machine = asset;
        if (state is not null) Tell(state, time, static (hook, one, info) => hook.OnStateLeave(one, info, 0));
        // The hook may have destroyed the object or changed its machine.
        if (Gone || asset != machine || !Ready) return true;
        // The hook may also have changed the action, so the next state is chosen only now.
        var next = chosen ?? (Following(), 0, null);
        Enter(next.State, next.Time, next.Fade);
        Tell(state!, time, static (hook, one, info) => hook.OnStateEnter(one, info, 0));
        return true;
    }

    bool Over
    {
        get
        {
            if (state!.ToEnd) return time >= 1 && (state.Then != 0 || asset!.HasActions);
            return asset!.Of(this[MachineAsset.Action], state) is { } other && other != state;
        }
    }

    MachineState Following() => asset!.Find(state!.Then) ?? asset.Of(this[MachineAsset.Action], state) ?? asset.Start;

    void Enter(MachineState next, float at, float? fade)
    {
        (last, lastTime, blended, blend) = (state, time, 0, fade ?? next.Blend);
        fades = fade > 0 && last is not null;
        if (blend <= 0) last = null;
        (state, time) = (next, at);
    }

    void Tell(MachineState one, float at, Action<StateHook, MotionMachine, StateInfo> call)
    {
        foreach (var hook in HooksOf(one))
            try { call(hook, this, Info(one, at)); }
            catch (Exception failure) { LogBook.Exception(failure, $"{hook.GetType().Name} in {one.Name} of {Owner.Name}"); }
    }

    ModelPose? Figure
    {
        get
        {
            if (sought) return pose.Live();
            sought = true;
            return pose = Owner.Below<ModelPose>(true);
        }
    }

    protected internal override void OnChildrenChanged() => sought = false;

    float LengthOf(MachineState one)
    {
        if (one.Length > 0) return one.Length;
        float length = Figure?.Length(one.Clip) ?? MotionClip.Known(one.Clip)?.Length ?? 0;
        return length > 0 ? length : 1;
    }

    void Pose()
    {
        if (state is null) return;
        if (Figure is not { } figure) { MotionClip.Known(state.Clip)?.Show(Owner, time); return; }
        if (last is null) figure.SetPose(state.Clip, time);
        else figure.SetPose(last.Clip, lastTime, state.Clip, time, Smoothing.SmoothStep(blended / blend));
    }

    private protected override void Advance(float step) => Evaluate(step);
}
