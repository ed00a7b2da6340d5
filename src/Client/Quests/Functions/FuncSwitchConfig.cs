using Newtonsoft.Json.Linq;

/// <summary>Functions that some distribution channels must not offer.</summary>
public class FuncSwitchConfig : TableRow<FuncSwitchConfig>
{
    public const int SwitchAccount = 2;

    public int ID;
    /// <summary>JSON object: application id of the channel → "0" for off.</summary>
    public string AppIdSwitch;

    public static bool IsOpen(int id) =>
        !(RecordReading.TryParse(Get(id)?.AppIdSwitch) is JObject channels && channels[VersionConfig.Get().appId]?.ToString() == "0");
}
