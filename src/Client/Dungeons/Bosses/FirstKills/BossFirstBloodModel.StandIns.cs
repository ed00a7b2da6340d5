namespace Vexal.UI;

// What messages bring and nobody keeps yet.
public partial class BossFirstBloodModel : Model
{
    [StandIn("Dungeons/Bosses/FirstKills")] public void BossFirstKillStateInfo(HAB01_tagMCBossFirstKillStateInfo record) { }
}
