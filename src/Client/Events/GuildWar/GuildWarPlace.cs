using Vexal.UI;

[At(MapIds.GuildWar)]
sealed class GuildWarPlace : PlaceRules
{
    public override void OnMissionUpdate(string text)
    {
        FairyLeagueModel.Instance.UpdateFairyWarHelp(text);
        base.OnMissionUpdate(text);
    }
}
