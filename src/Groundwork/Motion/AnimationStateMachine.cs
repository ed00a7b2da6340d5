namespace Groundwork;

/// <summary>
/// Plays the animation states of a model. The parameter "Action" decides which state follows. Calls the hooks of each state. Changes requested in
/// a frame take effect after the frame's steps and coroutines.
/// </summary>
public class AnimationStateMachine : AnimationComponent
{
    [Kept] MachineAsset? asset;
    int[] values = [];
    readonly Dictionary<int, StateHook[]> hooks = [];
    MachineState? state, last;
    /// <summary>Multiples of the clips' lengths. With less exact numbers, a figure would freeze after some days in the same state.</summary>
    double time, lastTime;
    float blendTime, blendDuration;
    /// <summary>True during a cross-fade. Until it ends, the old state is still the current one.</summary>
    bool isCrossFading;
    (MachineState State, float Time, float? Fade)? requested;
    bool isEvaluating;
    ModelPose? pose;
    bool hasSearchedPose;

    /// <summary>1 is the normal speed. At 0 the model stands still, but its hooks are still called.</summary>
    public float Speed = 1;

    public MachineAsset? Asset
    {
        get => asset.IfAlive();
        set
        {
            if (asset == value) return;
            asset = value;
            ResetState();
        }
    }

    void ResetState()
    {
        values = new int[asset?.Parameters.Count ?? 0];
        hooks.Clear();
        state = null;
        last = null;
        requested = null;
        isCrossFading = false;
    }

    public int ParameterCount => IsReady ? values.Length : 0;

    /// <summary>A parameter by the hash of its name. Unknown parameters are 0 and can't be set.</summary>
    public int this[int parameter]
    {
        get => IndexOf(parameter) is >= 0 and var at ? values[at] : 0;
        set { if (IndexOf(parameter) is >= 0 and var at) values[at] = value; }
    }

    int IndexOf(int parameter)
    {
        if (IsReady) for (int i = 0; i < values.Length; i++) if (asset!.Parameters[i] == parameter) return i;
        return -1;
    }

    /// <summary>True if there is an asset. Also initializes the parameters of a copied object, which has only the asset.</summary>
    bool IsReady
    {
        get
        {
            if (asset.IfAlive() is null) return false;
            if (values.Length != asset!.Parameters.Count) ResetState();
            return true;
        }
    }

    public bool HasState(int state) => IsReady && asset!.Find(state) is not null;

    /// <summary>Starts a state, even if it is already playing. Does nothing if the state is unknown. Only the last call in a frame counts.</summary>
    public void Play(int state, float time = 0) { if (IsReady && asset!.Find(state) is { } found) requested = (found, time, null); }
    public void Play(string state, float time = 0) => Play(MachineAsset.Hash(state), time);
    public void CrossFade(int state, float seconds, float time = 0) { if (IsReady && asset!.Find(state) is { } found) requested = (found, time, MathF.Max(seconds, 0)); }

    /// <summary>The current state. During a cross-fade this is the old one.</summary>
    public StateInfo Current => isCrossFading ? GetInfo(last, lastTime) : GetInfo(state, time);
    /// <summary>The target of a cross-fade. Its hash is 0 if there is none.</summary>
    public StateInfo Next => isCrossFading ? GetInfo(state, time) : default;
    public bool InTransition => isCrossFading;
    public int ClipsPlaying => state is null ? 0 : 1;

    StateInfo GetInfo(MachineState? machineState, double at) =>
        machineState is null ? default : new(machineState.Hash, (float)at, GetLength(machineState), machineState.Loops);

    /// <summary>Returns this machine's hook of the given class, to set its fields.</summary>
    public T? FindHook<T>() where T : StateHook
    {
        if (!IsReady) return null;
        foreach (var machineState in asset!.States) foreach (var hook in GetHooks(machineState)) if (hook is T found) return found;
        return null;
    }

    StateHook[] GetHooks(MachineState machineState)
    {
        if (hooks.TryGetValue(machineState.Hash, out var made)) return made;
        return hooks[machineState.Hash] = machineState.MakeHooks(asset!.Name);
    }

    /// <summary>Applies requested changes at once and advances the animation by this many seconds.</summary>
    public void Evaluate(float step)
    {
        if (!IsReady || isEvaluating) return;
        isEvaluating = true;
        try { AdvanceState(step); }
        finally { isEvaluating = false; }
    }

    void AdvanceState(float step)
    {
        bool entered = ChangeState();
        if (state is null) return;
        // Slightly below 0, so that events at time 0 are called as well.
        double before = entered && time == 0 ? -1e-6 : time;
        AdvanceTime(step * Speed);
        var machine = asset;
        ClipEvent.RunBetween(state.Events, Owner, before, time, state.Loops);
        if (!entered && !IsDestroyed && asset == machine) CallHooks(state, time, static (hook, one, info) => hook.OnStateStep(one, info, 0));
        if (!IsDestroyed && asset == machine) ApplyPose();
    }

    void AdvanceTime(float step)
    {
        time += step / GetLength(state!);
        if (last is null) return;
        lastTime += step / GetLength(last);
        blendTime += step;
        if (blendTime >= blendDuration) (last, isCrossFading) = (null, false);
    }

    bool ChangeState()
    {
        if (state is null && requested is null) requested = (asset!.Start, 0, null);
        if (requested is null && !IsStateOver) return false;
        var chosen = requested;
        requested = null;
        var machine = asset;
        if (state is not null) CallHooks(state, time, static (hook, one, info) => hook.OnStateLeave(one, info, 0));
        // The hook may have destroyed the object or changed its machine.
        if (IsDestroyed || asset != machine || !IsReady) return true;
        // The hook may also have changed the action, so the next state is chosen only now.
        var next = chosen ?? (GetNextState(), 0, null);
        Enter(next.State, next.Time, next.Fade);
        CallHooks(state!, time, static (hook, one, info) => hook.OnStateEnter(one, info, 0));
        return true;
    }

    bool IsStateOver
    {
        get
        {
            if (state!.PlaysToEnd) return time >= 1 && (state.NextState != 0 || asset!.HasActions);
            return asset!.FindForAction(this[MachineAsset.Action], state) is { } other && other != state;
        }
    }

    MachineState GetNextState() => asset!.Find(state!.NextState) ?? asset.FindForAction(this[MachineAsset.Action], state) ?? asset.Start;

    void Enter(MachineState next, float at, float? fade)
    {
        last = state;
        lastTime = time;
        blendTime = 0;
        blendDuration = fade ?? next.BlendSeconds;
        isCrossFading = fade > 0 && last is not null;
        if (blendDuration <= 0) last = null;
        (state, time) = (next, at);
    }

    void CallHooks(MachineState machineState, double at, Action<StateHook, AnimationStateMachine, StateInfo> call)
    {
        foreach (var hook in GetHooks(machineState))
            try { call(hook, this, GetInfo(machineState, at)); }
            catch (Exception failure) { LogBook.Exception(failure, $"{hook.GetType().Name} in {machineState.Name} of {Owner.Name}"); }
    }

    ModelPose? CachedPose
    {
        get
        {
            if (hasSearchedPose) return pose.IfAlive();
            hasSearchedPose = true;
            return pose = Owner.FindBelow<ModelPose>(true);
        }
    }

    protected internal override void OnChildrenChanged() => hasSearchedPose = false;

    float GetLength(MachineState machineState)
    {
        if (machineState.Length > 0) return machineState.Length;
        float length = CachedPose?.GetLength(machineState.Clip) ?? MotionClip.Find(machineState.Clip)?.Length ?? 0;
        return length > 0 ? length : 1;
    }

    void ApplyPose()
    {
        if (state is null) return;
        if (CachedPose is not { } figure) { MotionClip.Find(state.Clip)?.ApplyPose(Owner, time); return; }
        if (last is null) figure.SetPose(state.Clip, time);
        else figure.SetPose(last.Clip, lastTime, state.Clip, time, Smoothing.SmoothStep(blendTime / blendDuration));
    }

    private protected override void Advance(float step) => Evaluate(step);
}
