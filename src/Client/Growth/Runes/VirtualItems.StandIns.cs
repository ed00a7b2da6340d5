/// <summary>A rune in its pack or in a hole.</summary>
[StandIn("runes")]
public partial class RuneItem : VirtualPackItem;

/// <summary>A soul in its pack or in a hole.</summary>
[StandIn("gathered souls")]
public partial class GatherSoulItem : VirtualPackItem;
