/// <summary>Things that a map makes while the opening story is played.</summary>
public partial class SoMap : DataAsset;
