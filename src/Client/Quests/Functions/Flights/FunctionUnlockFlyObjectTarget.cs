namespace Vexal.UI;

/// <summary>
/// On a button to which the icon of something new flies. Until it arrives the button looks locked; afterwards it shines until the
/// player has pressed it.
/// </summary>
public partial class FunctionUnlockFlyObjectTarget : Component, ITakesClick
{
    const int Burst = 1033, OverWindows = 5500;
    /// <summary>A flight that never comes opens the button all the same.</summary>
    const float Patience = 10;

    /// <summary>A button begins to shine.</summary>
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
    /// <summary>The grid of functions must be open for the player to see the button.</summary>
    public bool mainWinUnFold => m_MainWinUnfold;
    public int skillGroup { get => m_SkillGroup; internal set => m_SkillGroup = value; }
    internal Vector3 Middle => (At.Owner.Get<Box>() is { } box ? At.ToWorld(new(box.Inner.Center, 0)) : At.Position) with { Z = 0 };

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

    /// <summary>An icon is on its way.</summary>
    public void Prepare()
    {
        Look(unlocked: false);
        (waitforShow, showOverTime) = (true, Clocks.Game + Patience);
    }

    void Look(bool unlocked)
    {
        m_ContainerLocked.Live()?.Active = !unlocked;
        m_ContainerUnLocked.Live()?.Active = unlocked;
    }

    protected override void OnLateStep()
    {
        if (!waitforShow || Clocks.Game <= showOverTime) return;
        waitforShow = false;
        Look(unlocked: true);
    }

    public void ResponseFunctionUnLock()
    {
        waitforShow = false;
        Look(unlocked: true);
        if (m_Effect.Live() is { } shine)
        {
            foreach (int id in m_Ids ?? []) NewUnLockFunctionEffectRecorder.Record(id);
            shine.Play();
        }
        EffectMgr.Instance.PlayUIEffect(Burst, OverWindows, At, false);
    }

    protected override void OnEnabled()
    {
        parentWindow = Owner.Above<Window>(true);
        if (m_Effect.Live() is { IsPlaying: false }) Shine();
    }

    void OnWindowOpen(Window window) { if (parentWindow.Live() == window) Shine(); }

    void Shine()
    {
        if (m_Ids is null || !Array.Exists(m_Ids, NewUnLockFunctionEffectRecorder.Contain)) return;
        m_Effect.Live()?.Play();
        Signals.RaiseEach(IsPlayerUiEffect);
    }

    void ITakesClick.OnClick(PointerEvent at)
    {
        foreach (int id in m_Ids ?? []) NewUnLockFunctionEffectRecorder.Remove(id);
        m_Effect.Live()?.Stop();
    }
}

/// <summary>Which button receives what is new.</summary>
public static class FunctionUnlockFlyObjectTargetCenter
{
    static readonly Dictionary<FunctionUnlockType, Dictionary<int, FunctionUnlockFlyObjectTarget?>> targetDict = [];

    /// <summary>The latest button of several gets the flights.</summary>
    public static void Register(FunctionUnlockType type, int[] ids, FunctionUnlockFlyObjectTarget? target)
    {
        if (target.Live() is null) return;
        if (!targetDict.TryGetValue(type, out var targets)) targetDict[type] = targets = [];
        foreach (int id in ids) targets[id] = target;
    }

    /// <summary>The next flight of that icon ends there.</summary>
    internal static FunctionUnlockFlyObjectTarget? Aim(Component? at, FunctionUnlockType type, int id)
    {
        if (at.Live()?.Owner.GetOrAdd<FunctionUnlockFlyObjectTarget>() is not { } target) return null;
        (target.IdList, target.Z_UnLockType) = ([id], type);
        Register(type, [id], target);
        return target;
    }

    public static void UnRegister(FunctionUnlockType type, int[] ids, FunctionUnlockFlyObjectTarget? target)
    {
        foreach (int id in ids)
        {
            if (!Knows(type, id, out var known)) return;
            if (known == target) targetDict[type][id] = null;
        }
    }

    public static FunctionUnlockFlyObjectTarget? GetTarget(FunctionUnlockType type, int id) => Knows(type, id, out var target) ? target.Live() : null;

    /// <summary>The button of a function; none where nobody has to be told of it.</summary>
    internal static FunctionUnlockFlyObjectTarget? ButtonOf(int function) =>
        targetDict.GetValueOrDefault(FunctionUnlockType.Normal)?.GetValueOrDefault(function).Live();

    static bool Knows(FunctionUnlockType type, int id, out FunctionUnlockFlyObjectTarget? target)
    {
        target = null;
        if (targetDict.TryGetValue(type, out var targets) && targets.TryGetValue(id, out target)) return true;
        DebugEx.LogFormat("No button receives {0} {1}", type, id);
        return false;
    }
}

/// <summary>What is new and was not pressed yet. It is forgotten with the program.</summary>
public static class NewUnLockFunctionEffectRecorder
{
    static readonly List<int> newUnLockFunctions = [];

    static NewUnLockFunctionEffectRecorder() => DTC0102_tagCDBPlayer.switchAccountEvent += OnSwitchAccount;

    public static void Record(int functionId) { if (!Contain(functionId)) newUnLockFunctions.Add(functionId); }
    public static void Remove(int functionId) => newUnLockFunctions.Remove(functionId);
    public static bool Contain(int functionId) => newUnLockFunctions.Contains(functionId);
    public static void OnSwitchAccount() => newUnLockFunctions.Clear();
}
