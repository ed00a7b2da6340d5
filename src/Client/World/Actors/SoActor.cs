/// <summary>Asset with data that all models of a race share.</summary>
public partial class SoActor : DataAsset;
