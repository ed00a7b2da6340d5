public partial class HangUpSetModel
{
    /// <summary>Seconds that he can fight while his player is away, and the most that he can have.</summary>
    [StandIn("the settings of the automatic fight")] public int offlinePluginTime { get; set; }
    [StandIn("the settings of the automatic fight")] public int maxOfflinePluginTime { get; set; } = 72000;
}
