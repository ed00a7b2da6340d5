using Vexal.UI;

/// <summary>Rules of the guild feast map. An arrow leads the hero to the table until he has eaten.</summary>
[RulesForMap(MapIds.GuildFeast)]
sealed class GuildFeastMapRules : MapRules
{
    public override void OnMissionUpdate(string text)
    {
        PlayerDatas.Instance.hero?.ShowArrow(Dungeons.mission.hasCollect == 0);
        FairyFeastModel.Instance.OnReceiveHelpMessage(text);
        base.OnMissionUpdate(text);
    }
}
