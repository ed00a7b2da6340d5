using Vexal.UI;

/// <summary>The kiln is asked for souls, and whoever leaves before a wave has come loses less than afterwards.</summary>
[At(MapIds.SoulsDungeon)]
sealed class CoolKilnPlace : PlaceRules
{
    public override string LeaveQuestion => Language.Get(Dungeons.mission.step < 2 ? "GatherSoulDungeonExitTip_0" : "GatherSoulDungeonExitTip_1");

    public override void Told(string text)
    {
        GatherSoulDungeonModel.Instance.OnReceiveDungeonMessage(text);
        base.Told(text);
    }
}
