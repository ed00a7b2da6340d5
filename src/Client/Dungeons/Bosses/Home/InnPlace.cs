using Vexal.UI;

/// <summary>Guests of honour come and go as they like; for others each visit has its price.</summary>
[At(MapIds.BossHome)]
sealed class InnPlace : PlaceRules
{
    public override string LeaveQuestion
    {
        get
        {
            int floor = Hero.dungeonLineId + 1;
            var home = BossHomeModel.Instance;
            int rank = home.GetFloorVipRequirement(floor);
            return Hero.VIPLv >= rank ? ""
                : Language.Get("QuitRemindBossHome", DungeonConfig.Get(Dungeons.GetDungeonId(Map, floor - 1))?.FBName ?? "", rank, home.GetVipLackCost(floor));
        }
    }
}
