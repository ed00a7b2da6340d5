using Vexal.UI;

[At(MapIds.GuildWar)]
sealed class GuildWarPlace : PlaceRules
{
    public override void Told(string text)
    {
        FairyLeagueModel.Instance.UpdateFairyWarHelp(text);
        base.Told(text);
    }
}
