/// <summary>What all figures of a race share.</summary>
public partial class SoActor : DataAsset;
