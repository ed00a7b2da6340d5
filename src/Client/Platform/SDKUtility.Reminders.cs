using Newtonsoft.Json.Linq;

// Reminders that the device shows while the game is closed. What a platform can't show is only kept here.
public partial class SDKUtility
{
    readonly Dictionary<string, JObject> reminders = [];

    /// <summary>All that wait, by their ids.</summary>
    public IReadOnlyDictionary<string, JObject> Reminders => reminders;

    public void GeTui_SendLocalMessage(JObject jsonData) => reminders[$"{jsonData["id"]}"] = jsonData;
    public void GeTui_RemoveLocalMessage(string id) => reminders.Remove(id);
}
