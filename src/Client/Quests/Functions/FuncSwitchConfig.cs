using Newtonsoft.Json.Linq;

/// <summary>Functions that some channels of the game must not offer.</summary>
public class FuncSwitchConfig : TableRow<FuncSwitchConfig>
{
    public const int SwitchAccount = 2;

    public int ID;
    /// <summary>A JSON object: the channel's application id, and "0" for off.</summary>
    public string AppIdSwitch;

    public static bool IsOpen(int id) =>
        !(RecordReading.TryParse(Get(id)?.AppIdSwitch) is JObject channels && channels[VersionConfig.Get().appId]?.ToString() == "0");
}
