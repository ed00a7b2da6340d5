/// <summary>Updates the network once a frame and closes the connections when the program ends.</summary>
public class NetUpdateBehaviour : Component
{
    Action? onUpdate;

    public void RegisterUpdateCallBack(Action callBack) => onUpdate += callBack;

    protected override void OnStep() => Signals.RaiseEach(onUpdate);

    /// <summary>
    /// The root component also closes the connections, after other features have sent their last records. Only without it they are closed here.
    /// </summary>
    protected override void OnAppQuit()
    {
        if (!VexalGame.IsValid()) GameNetSystem.Instance.Disconnect();
    }
}
