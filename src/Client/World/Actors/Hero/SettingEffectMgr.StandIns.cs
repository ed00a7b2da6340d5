public partial class SettingEffectMgr
{
    /// <summary>A request is on its way; another has to wait.</summary>
    [StandIn("the hero's small helps")] public bool isStartDecompose { get; set; }
    [StandIn("the hero's small helps")] public bool isStartOneKeySell { get; set; }
}
