/// <summary>Of what the player wants to be told while the game is closed.</summary>
public partial class SetPrivateModel : Vexal.UI.Model
{
    [StandIn("messages to the player's device")] public void SetVipPushNotify(int vipLevel) { }
}
