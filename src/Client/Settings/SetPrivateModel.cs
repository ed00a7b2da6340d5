/// <summary>Of what the player wants to be told while the game is closed.</summary>
public partial class SetPrivateModel : Vexal.UI.Model
{
    [StandIn("Settings")] public void SetVipPushNotify(int vipLevel) { }
}
