/// <summary>One step of a guide.</summary>
public partial class NewBieGuideScriptableObject : DataAsset;
