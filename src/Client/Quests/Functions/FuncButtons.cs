namespace Vexal.UI;

/// <summary>Hides its object if this build does not have the function.</summary>
[PublicApi] public partial class FuncEnable : Component
{
    [Kept] int funcOpenKey;

    protected override void OnCreated() => FuncOpen.Instance.OnFuncStateChangeEvent += OnChange;
    protected override void OnDestroyed() => FuncOpen.Instance.OnFuncStateChangeEvent -= OnChange;
    protected override void OnEnabled() => Refresh();

    void OnChange(int id) { if (id == funcOpenKey) Refresh(); }
    void Refresh() => Owner.Active = FuncOpenLVConfig.Get(funcOpenKey) is not { open: 0 };
}

/// <summary>
/// A button that depends on a function. While the function is locked, the button is grey or hidden, and a click shows what is missing.
/// </summary>
public partial class UIFuncOpen : Component, ITakesClick
{
    [Kept] int funcOpenKey;
    [Kept] TreeObject? LockImg;
    /// <summary>True if the object stays visible while the function is locked.</summary>
    [Kept] bool active = true;
    /// <summary>A further condition for the object to be visible.</summary>
    protected virtual bool IsVisible => true;
    PressButton? funcBtn;

    public int id => funcOpenKey;

    protected override void OnCreated()
    {
        funcBtn = Owner.Get<PressButton>();
        FuncOpen.Instance.OnFuncStateChangeEvent += OnChange;
    }

    protected override void OnDestroyed() => FuncOpen.Instance.OnFuncStateChangeEvent -= OnChange;
    protected override void OnEnabled() => Refresh();

    void OnChange(int id) { if (id == funcOpenKey) Refresh(); }

    public virtual void Refresh()
    {
        var row = FuncOpenLVConfig.Get(funcOpenKey);
        if (row is null) active = true;
        bool open = row is null || FuncOpen.Instance.IsFuncOpen(funcOpenKey);
        if (funcBtn.IfAlive() is { } button) button.Interactable = open;
        if (LockImg.IfAlive() is { } mark) mark.Active = !open;
        Owner.Active = row is not { open: 0 } && (active || open) && IsVisible;
    }

    void ITakesClick.OnClick(PointerEvent at)
    {
        if (FuncOpenLVConfig.Has(funcOpenKey) && !FuncOpen.Instance.IsFuncOpen(funcOpenKey)) FuncOpen.Instance.ProcessorFuncErrorTip(funcOpenKey);
    }
}
