/// <summary>The hero's mounts.</summary>
public partial class MountModel : Vexal.UI.Model
{
    /// <summary>The one that he rides or would ride; empty for none.</summary>
    public string _HorseIDNow = "";
    public bool HorseRidingBool { get; set; }
}
