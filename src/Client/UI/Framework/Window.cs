namespace Vexal.UI;

/// <summary>The base of every screen of the game.</summary>
public abstract partial class Window : Component
{
    public void CloseImmediately() => WindowCenter.Instance.Close(Name);
    public virtual void CloseClick() => CloseImmediately();

    protected virtual void LateUpdate() { }
    protected virtual void OnActived() { }
    protected abstract void BindController();
    protected abstract void AddListeners();
    protected abstract void OnPreOpen();
    protected abstract void OnAfterOpen();
    protected abstract void OnPreClose();
    protected abstract void OnAfterClose();
}
