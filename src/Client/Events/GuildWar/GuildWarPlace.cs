using Vexal.UI;

[At(MapIds.GuildWar)]
sealed class GuildWarPlace : PlaceRules
{
    public override void Told(string text)
    {
        ModelCenter.Instance.GetModel<FairyLeagueModel>().UpdateFairyWarHelp(text);
        base.Told(text);
    }
}
