// What messages bring and nobody keeps yet.
public partial class SetPrivateModel
{
    [StandIn("Settings")] public void SetServerPushModel(HB202_tagMCPushNotificationsSetting record) { }
}
