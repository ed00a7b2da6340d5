/// <summary>What the client does while the connection is in one state. Only the current one is enabled.</summary>
public abstract class NetState : Component
{
    protected static GameNetSystem Net => GameNetSystem.Instance;

    protected override void OnCreated() => Enabled = false;

    public virtual void OnEnter() => Enabled = true;
    public virtual void OnExit() => Enabled = false;

    /// <summary>The connections are closed and the player is asked what to do.</summary>
    protected static void GiveUp()
    {
        Net.Disconnect();
        Vexal.UI.WindowCenter.Instance.Open("DisconnectHintWin");
    }
}
