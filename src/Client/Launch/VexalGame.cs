/// <summary>The root of the game: a place for what must outlive every window and scene.</summary>
public partial class VexalGame : SingletonMonobehaviour<VexalGame>
{
    event Action? onApplicationOutEvent;

    public void AddApplicationOutAction(Action action) => onApplicationOutEvent += action;
    public void RemoveApplicationOutAction(Action action) => onApplicationOutEvent -= action;

    protected override void OnAppQuit() => Signals.RaiseEach(onApplicationOutEvent);
}
