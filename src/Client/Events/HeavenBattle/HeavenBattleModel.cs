/// <summary>The battle of the heavens.</summary>
public partial class HeavenBattleModel : Vexal.UI.Model
{
    [StandIn("Events/HeavenBattle")] public void SetBattleStart() { }
}
