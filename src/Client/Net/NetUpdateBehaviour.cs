/// <summary>Gives the network its turn once a frame and closes it when the program ends.</summary>
public class NetUpdateBehaviour : Component
{
    Action? onUpdate;

    public void RegisterUpdateCallBack(Action callBack) => onUpdate += callBack;

    protected override void OnStep() => Signals.RaiseEach(onUpdate);

    protected override void OnAppQuit() => GameNetSystem.Instance.Disconnect();
}
