/// <summary>Who stands where on a map that the client plays by itself.</summary>
public partial class HazyMapNpcScriptableObject : DataAsset;
