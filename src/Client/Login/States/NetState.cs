/// <summary>Behaviour of the client in one state of the connection. Only the component of the current state is enabled.</summary>
public abstract class NetState : Component
{
    protected static GameNetSystem Net => GameNetSystem.Instance;

    protected override void OnCreated() => Enabled = false;

    public virtual void OnEnter() => Enabled = true;
    public virtual void OnExit() => Enabled = false;

    /// <summary>Closes the connections and asks the player how to continue.</summary>
    protected static void GiveUp()
    {
        Net.Disconnect();
        // The loading screen would cover the question.
        Vexal.UI.WindowCenter.Instance.Close<Vexal.UI.LoadingWin>();
        Vexal.UI.WindowCenter.Instance.Open("DisconnectHintWin");
    }
}
