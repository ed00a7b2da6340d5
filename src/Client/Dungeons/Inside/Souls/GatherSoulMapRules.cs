using Vexal.UI;

/// <summary>Rules of the soul dungeon. The question about leaving has another text before the first wave than afterwards.</summary>
[RulesForMap(MapIds.SoulsDungeon)]
sealed class GatherSoulMapRules : MapRules
{
    public override string LeaveQuestion => Language.Get(Dungeons.mission.step < 2 ? "GatherSoulDungeonExitTip_0" : "GatherSoulDungeonExitTip_1");

    public override void OnMissionUpdate(string text)
    {
        GatherSoulDungeonModel.Instance.OnReceiveDungeonMessage(text);
        base.OnMissionUpdate(text);
    }
}
