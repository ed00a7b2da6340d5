/// <summary>Which bosses live, and which the hero wants to hear of.</summary>
public partial class FindPreciousModel : Vexal.UI.Model
{
    /// <summary>Asks for one boss, or for all with 0.</summary>
    [StandIn("Dungeons/Bosses")] public void RequestQueryBossInfo(int bossId) { }
}
