/// <summary>The feast at which guilds sit together.</summary>
public partial class FairyFeastModel : Vexal.UI.Model
{
    [StandIn("Social/Guild/Feast")] public void OnReceiveHelpMessage(string json) { }
    [StandIn("Social/Guild/Feast")] public void ResetHelpMessage() { }
    /// <summary>Whoever sits down there learns something.</summary>
    [StandIn("Social/Guild/Feast")] public void UpdateTransmitState(H0411_tagPlayerSit sit) { }
}
