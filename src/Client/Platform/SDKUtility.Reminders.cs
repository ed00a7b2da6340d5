using Newtonsoft.Json.Linq;

// Notifications that the device shows while the game is closed. If the platform can't show them, they are only stored here.
public partial class SDKUtility
{
    readonly Dictionary<string, JObject> reminders = [];

    /// <summary>All scheduled notifications by their ids.</summary>
    public IReadOnlyDictionary<string, JObject> Reminders => reminders;

    public void GeTui_SendLocalMessage(JObject jsonData) => reminders[$"{jsonData["id"]}"] = jsonData;
    public void GeTui_RemoveLocalMessage(string id) => reminders.Remove(id);
}
