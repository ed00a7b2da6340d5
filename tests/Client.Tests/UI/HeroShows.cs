namespace Client.Tests.UI;

/// <summary>On a map that allows several attack modes.</summary>
sealed class CombatModeWinShow : WindowShow
{
    public override void Open(string window)
    {
        MapConfig.Get(PlayerDatas.Instance.baseData.MapID)!.AtkType = 0b00100011;
        base.Open(window);
    }
}

/// <summary>The hero fights automatically in a dungeon and has gained some experience.</summary>
sealed class ExperienceOpenWinShow : WindowShow
{
    public override (int Map, int Line) GetPlace(string window) => (MapIds.FairyLand, 0);

    public override void Ready()
    {
        PlayerMainDate.Instance.KissMonsterExperience(0, 0, 124_000);
        Player.Play.Wait(2);
    }
}
