using Vexal.UI;

[RulesForMap(MapIds.GuildWar)]
sealed class GuildWarPlace : MapRules
{
    public override void OnMissionUpdate(string text)
    {
        FairyLeagueModel.Instance.UpdateFairyWarHelp(text);
        base.OnMissionUpdate(text);
    }
}
