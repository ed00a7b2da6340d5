/// <summary>Where the points of a treasure lie.</summary>
public partial class TreasureMeridianConfig : DataAsset;
/// <summary>How treasures stand in their ring.</summary>
public partial class Treasure3DConfig : DataAsset;
/// <summary>The map of a treasure's trial.</summary>
public partial class DemonDungeonScriptable : DataAsset;
