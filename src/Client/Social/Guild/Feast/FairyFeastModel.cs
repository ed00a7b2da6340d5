/// <summary>The feast at which guilds sit together.</summary>
public partial class FairyFeastModel : Vexal.UI.Model
{
    [StandIn("guild bosses and feasts")] public void OnReceiveHelpMessage(string json) { }
    [StandIn("guild bosses and feasts")] public void ResetHelpMessage() { }
    /// <summary>Whoever sits down there learns something.</summary>
    [StandIn("guild bosses and feasts")] public void UpdateTransmitState(H0411_tagPlayerSit sit) { }
}
