/// <summary>Small things about the hero that the main interface and many windows share.</summary>
public partial class PlayerMainDate : Vexal.UI.Model
{
    public void PowerAdd(int power) { }
    /// <summary>The hero's strongest skill, which he charges in fights.</summary>
    public void XpSkill(int skillId, int remainTime) { }

    public override void Init() { }
    public override void UnInit() { }
}
