/// <summary>The battle of the heavens.</summary>
public partial class HeavenBattleModel : Vexal.UI.Model
{
    public void SetBattleStart() { }
}
