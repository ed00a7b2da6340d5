/// <summary>Gives the network its turn once a frame and closes it when the program ends.</summary>
public class NetUpdateBehaviour : Component
{
    Action? onUpdate;

    public void RegisterUpdateCallBack(Action callBack) => onUpdate += callBack;

    protected override void OnStep() => Signals.RaiseEach(onUpdate);

    /// <summary>The root object closes the connections too, once everybody has said goodbye; it must not find them closed.</summary>
    protected override void OnAppQuit()
    {
        if (!VexalGame.IsValid()) GameNetSystem.Instance.Disconnect();
    }
}
