// What messages bring and nobody keeps yet.
public partial class SetPrivateModel
{
    [StandIn("settings")] public void SetServerPushModel(HB202_tagMCPushNotificationsSetting record) { }
}
