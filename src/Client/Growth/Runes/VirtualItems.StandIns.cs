/// <summary>A soul in its pack or in a hole.</summary>
[StandIn("Growth/Souls")]
public partial class GatherSoulItem : VirtualPackItem;
