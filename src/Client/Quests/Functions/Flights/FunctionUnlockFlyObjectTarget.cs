namespace Vexal.UI;

/// <summary>
/// Marks a button as the target to which the icon of newly unlocked content flies, for example of a function or skill. The button looks locked
/// until the icon arrives. Then it glows until the player clicks it.
/// </summary>
public partial class FunctionUnlockFlyObjectTarget : Component, ITakesClick
{
    const int ArrivalEffectId = 1033, EffectOrder = 5500;
    /// <summary>Seconds after which the button looks unlocked even if no icon has arrived.</summary>
    const float MaxWaitSeconds = 10;

    /// <summary>Raised when a button starts to glow.</summary>
    public static event Action? IsPlayerUiEffect;

    [Kept] FunctionUnlockType m_UnLockType = FunctionUnlockType.Treasure;
    [Kept] int[]? m_Ids;
    [Kept] TreeObject? m_ContainerLocked, m_ContainerUnLocked;
    [Kept] bool m_MainWinUnfold;
    [Kept] int m_SkillGroup;
    [Kept] UIEffect? m_Effect;
    Window? parentWindow;
    bool waitforShow;
    float showOverTime;

    public int[]? IdList { get => m_Ids; set => m_Ids = value; }
    public FunctionUnlockType Z_UnLockType { get => m_UnLockType; set => m_UnLockType = value; }
    /// <summary>True if the grid of functions must be open for the button to be visible.</summary>
    public bool mainWinUnFold => m_MainWinUnfold;
    public int skillGroup { get => m_SkillGroup; internal set => m_SkillGroup = value; }
    internal Vector3 CenterPosition => (At.Owner.Get<UIRect>() is { } box ? At.ToWorld(new(box.Inner.Center, 0)) : At.Position) with { Z = 0 };

    protected override void OnCreated()
    {
        if (m_Ids is null) return;
        FunctionUnlockFlyObjectTargetCenter.Register(m_UnLockType, m_Ids, this);
        WindowCenter.Instance.windowAfterOpenEvent += OnWindowOpen;
    }

    protected override void OnDestroyed()
    {
        if (WindowCenter.IsValid()) WindowCenter.Instance.windowAfterOpenEvent -= OnWindowOpen;
        if (m_Ids is not null) FunctionUnlockFlyObjectTargetCenter.UnRegister(m_UnLockType, m_Ids, this);
    }

    /// <summary>Called when a flight to this button is prepared.</summary>
    public void Prepare()
    {
        ShowUnlocked(unlocked: false);
        (waitforShow, showOverTime) = (true, Clocks.Game + MaxWaitSeconds);
    }

    void ShowUnlocked(bool unlocked)
    {
        m_ContainerLocked.IfAlive()?.Active = !unlocked;
        m_ContainerUnLocked.IfAlive()?.Active = unlocked;
    }

    protected override void OnLateStep()
    {
        if (!waitforShow || Clocks.Game <= showOverTime) return;
        waitforShow = false;
        ShowUnlocked(unlocked: true);
    }

    public void ResponseFunctionUnLock()
    {
        waitforShow = false;
        ShowUnlocked(unlocked: true);
        if (m_Effect.IfAlive() is { } effect)
        {
            foreach (int id in m_Ids ?? []) NewUnLockFunctionEffectRecorder.Record(id);
            effect.Play();
        }
        EffectMgr.Instance.PlayUIEffect(ArrivalEffectId, EffectOrder, At, false);
    }

    protected override void OnEnabled()
    {
        parentWindow = Owner.FindAbove<Window>(true);
        if (m_Effect.IfAlive() is { IsPlaying: false }) PlayGlow();
    }

    void OnWindowOpen(Window window) { if (parentWindow.IfAlive() == window) PlayGlow(); }

    void PlayGlow()
    {
        if (m_Ids is null || !Array.Exists(m_Ids, NewUnLockFunctionEffectRecorder.Contain)) return;
        m_Effect.IfAlive()?.Play();
        Signals.RaiseEach(IsPlayerUiEffect);
    }

    void ITakesClick.OnClick(PointerEvent at)
    {
        foreach (int id in m_Ids ?? []) NewUnLockFunctionEffectRecorder.Remove(id);
        m_Effect.IfAlive()?.Stop();
    }
}

/// <summary>Finds the target button for newly unlocked content.</summary>
public static class FunctionUnlockFlyObjectTargetCenter
{
    static readonly Dictionary<FunctionUnlockType, Dictionary<int, FunctionUnlockFlyObjectTarget?>> targetDict = [];

    /// <summary>If several buttons register for the same id, the last one is used.</summary>
    public static void Register(FunctionUnlockType type, int[] ids, FunctionUnlockFlyObjectTarget? target)
    {
        if (target.IfAlive() is null) return;
        if (!targetDict.TryGetValue(type, out var targets)) targetDict[type] = targets = [];
        foreach (int id in ids) targets[id] = target;
    }

    /// <summary>Makes a component the target for this content.</summary>
    internal static FunctionUnlockFlyObjectTarget? SetTarget(Component? component, FunctionUnlockType type, int id)
    {
        if (component.IfAlive()?.Owner.GetOrAdd<FunctionUnlockFlyObjectTarget>() is not { } target) return null;
        (target.IdList, target.Z_UnLockType) = ([id], type);
        Register(type, [id], target);
        return target;
    }

    public static void UnRegister(FunctionUnlockType type, int[] ids, FunctionUnlockFlyObjectTarget? target)
    {
        foreach (int id in ids)
        {
            if (!TryFind(type, id, out var registered)) return;
            if (registered == target) targetDict[type][id] = null;
        }
    }

    public static FunctionUnlockFlyObjectTarget? GetTarget(FunctionUnlockType type, int id) =>
        TryFind(type, id, out var target) ? target.IfAlive() : null;

    static bool TryFind(FunctionUnlockType type, int id, out FunctionUnlockFlyObjectTarget? target)
    {
        target = null;
        if (targetDict.TryGetValue(type, out var targets) && targets.TryGetValue(id, out target)) return true;
        DebugEx.LogFormat("No button receives {0} {1}", type, id);
        return false;
    }
}

/// <summary>Unlocked content whose button the player hasn't clicked yet. It is not saved.</summary>
public static class NewUnLockFunctionEffectRecorder
{
    static readonly List<int> newUnLockFunctions = [];

    static NewUnLockFunctionEffectRecorder() => DTC0102_tagCDBPlayer.switchAccountEvent += OnSwitchAccount;

    public static void Record(int functionId) { if (!Contain(functionId)) newUnLockFunctions.Add(functionId); }
    public static void Remove(int functionId) => newUnLockFunctions.Remove(functionId);
    public static bool Contain(int functionId) => newUnLockFunctions.Contains(functionId);
    public static void OnSwitchAccount() => newUnLockFunctions.Clear();
}
