/// <summary>The hero's VIP standing.</summary>
public partial class VipModel : Vexal.UI.Model
{
    public override void Init() { }
    public override void UnInit() { }
}
