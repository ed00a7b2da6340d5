/// <summary>The hero's blessings as windows list them.</summary>
public partial class BuffModel : Vexal.UI.Model
{
    /// <summary>Whom the hero was last told to attack.</summary>
    public int PkType { get; set; }

    public override void Init() { }
    public override void UnInit() { }
}
