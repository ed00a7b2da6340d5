/// <summary>A rune in its pack or in a hole.</summary>
[StandIn("Growth/Runes")]
public partial class RuneItem : VirtualPackItem;
