using Vexal.UI;

/// <summary>At the guild's long table an arrow leads whoever has not eaten yet.</summary>
[At(MapIds.GuildFeast)]
sealed class LongTablePlace : PlaceRules
{
    public override void Told(string text)
    {
        PlayerDatas.Instance.hero?.ShowArrow(Dungeons.mission.hasCollect == 0);
        FairyFeastModel.Instance.OnReceiveHelpMessage(text);
        base.Told(text);
    }
}
