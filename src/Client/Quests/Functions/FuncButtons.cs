namespace Vexal.UI;

/// <summary>Hides its object in builds that do not have the function.</summary>
public partial class FuncEnable : Component
{
    [Kept] int funcOpenKey;

    protected override void OnCreated() => FuncOpen.Instance.OnFuncStateChangeEvent += OnChange;
    protected override void OnDestroyed() => FuncOpen.Instance.OnFuncStateChangeEvent -= OnChange;
    protected override void OnEnabled() => Refresh();

    void OnChange(int id) { if (id == funcOpenKey) Refresh(); }
    void Refresh() => Owner.Active = FuncOpenLVConfig.Get(funcOpenKey) is not { open: 0 };
}

/// <summary>A button that waits for its function: grey, locked or not there at all. A press on it says what is missing.</summary>
public partial class UIFuncOpen : Component, ITakesClick
{
    [Kept] int funcOpenKey;
    [Kept] TreeObject? LockImg;
    /// <summary>The object can be seen while the function is closed.</summary>
    [Kept] bool active = true;
    /// <summary>What else must hold for the object to be there.</summary>
    protected virtual bool IsThere => true;
    /// <summary>Whatever it leads to is there; else the button comes by itself on the day that it is.</summary>
    internal virtual bool Leads => true;
    PressButton? funcBtn;

    /// <summary>Nobody celebrates a function whose button leads nowhere.</summary>
    internal static bool IsBuilt(int function) =>
        FunctionUnlockFlyObjectTargetCenter.ButtonOf(function) is not { } button || button.Owner.Get<UIFuncOpen>() is not { Leads: false };

    public int id => funcOpenKey;

    protected override void OnCreated()
    {
        funcBtn = Owner.Get<PressButton>();
        FuncOpen.Instance.OnFuncStateChangeEvent += OnChange;
    }

    protected override void OnDestroyed() => FuncOpen.Instance.OnFuncStateChangeEvent -= OnChange;
    protected override void OnEnabled() => Refresh();

    void OnChange(int id) { if (id == funcOpenKey) Refresh(); }

    public void Refresh()
    {
        var row = FuncOpenLVConfig.Get(funcOpenKey);
        if (row is null) active = true;
        bool open = row is null || FuncOpen.Instance.IsFuncOpen(funcOpenKey);
        if (funcBtn.Live() is { } button) button.Interactable = open;
        if (LockImg.Live() is { } mark) mark.Active = !open;
        Owner.Active = row is not { open: 0 } && (active || open) && Leads && IsThere;
    }

    void ITakesClick.OnClick(PointerEvent at)
    {
        if (FuncOpenLVConfig.Has(funcOpenKey) && !FuncOpen.Instance.IsFuncOpen(funcOpenKey)) FuncOpen.Instance.ProcessorFuncErrorTip(funcOpenKey);
    }
}
