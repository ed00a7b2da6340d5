/// <summary>The battle of the heavens.</summary>
public partial class HeavenBattleModel : Vexal.UI.Model
{
    [StandIn("the battle of heaven")] public void SetBattleStart() { }
}
