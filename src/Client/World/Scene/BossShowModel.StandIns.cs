public partial class BossShowModel
{
    [StandIn("the entrance of bosses")] public static bool BossShowing => false;
}
