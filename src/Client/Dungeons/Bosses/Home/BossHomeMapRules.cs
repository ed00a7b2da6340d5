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
            var model = BossHomeModel.Instance;
            int vipLevel = model.GetFloorVipRequirement(floor);
            return Hero.VIPLv >= vipLevel ? ""
                : Language.Get("QuitRemindBossHome", DungeonConfig.Get(Dungeons.GetDungeonId(Map, floor - 1))?.FBName
                    ?? "", vipLevel, model.GetVipLackCost(floor));
        }
    }
}
