/// <summary>Which functions of the game are open for the hero.</summary>
public partial class FuncOpen : Singleton<FuncOpen>
{
    public event Action<int>? OnFuncStateChangeEvent;
    internal void Changed(int functionId) => OnFuncStateChangeEvent?.Invoke(functionId);

    public bool IsFuncOpen(int functionId) => true;
    /// <summary>Tells the player why a function is closed.</summary>
    public void ProcessorFuncErrorTip(int functionId) { }
}
