/// <summary>Placement of NPCs on a map that the client simulates without the server.</summary>
public partial class HazyMapNpcScriptableObject : DataAsset;
