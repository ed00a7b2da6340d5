public partial class BossFakeLineUtility
{
    [StandIn("the lines of bosses")] public bool IsShuntBoss(int bossId) => false;
    [StandIn("the lines of bosses")] public bool HasSawBossRecently(int bossId) => false;
}
