using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>
/// Reminders that the device shows while the game is not running. This platform takes none yet; the message is ready for one that does.
/// </summary>
public class ActivitiesPushModel : Model
{
    const int LocalPush = 2005, NoBadge = -1;

    /// <param name="pushtime">Seconds from now.</param>
    public JObject GetPushJsonData(int pushId, int pushtime, string title, string content) => new()
    {
        ["code"] = LocalPush, ["id"] = pushId, ["title"] = title, ["subtitle"] = "", ["content"] = content, ["badge"] = NoBadge,
        ["fireTime"] = (long)Math.Round((Clocks.Device.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds) + pushtime,
    };

    public void SendPushInfo(JObject data) => SDKUtility.Instance.GeTui_SendLocalMessage(data);
    public void RemovePushInfo(int pushId) => SDKUtility.Instance.GeTui_RemoveLocalMessage($"{pushId}");
}
