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

sealed class ExperienceOpenWinShow : WindowShow
{
    public override string? ReasonNotShown => "it stands while he fights by himself, and nobody fights in the village";
}
