using Vexal.UI;

/// <summary>If the hero's VIP level is too low for the floor, he is asked before he leaves, because coming back costs money again.</summary>
[RulesForMap(MapIds.BossHome)]
sealed class BossHomeMapRules : MapRules
{
    public override string LeaveQuestion
    {
        get
        {
            int floor = Hero.dungeonLineId + 1;
            var home = BossHomeModel.Instance;
            int rank = home.GetFloorVipRequirement(floor);
            return Hero.VIPLv >= rank ? ""
                : Language.Get("QuitRemindBossHome", DungeonConfig.Get(Dungeons.GetDungeonId(Map, floor - 1))?.FBName
                    ?? "", rank, home.GetVipLackCost(floor));
        }
    }
}
