/// <summary>Small things about the hero that the main interface and many windows share.</summary>
public partial class PlayerMainDate : Vexal.UI.Model
{
    public void PowerAdd(int power) { }

    public override void Init() { }
    public override void UnInit() { }
}
