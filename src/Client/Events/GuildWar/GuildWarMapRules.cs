using Vexal.UI;

[RulesForMap(MapIds.GuildWar)]
sealed class GuildWarMapRules : MapRules
{
    public override void OnMissionUpdate(string text)
    {
        FairyLeagueModel.Instance.UpdateFairyWarHelp(text);
        base.OnMissionUpdate(text);
    }
}
