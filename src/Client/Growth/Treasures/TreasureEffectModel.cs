namespace Vexal.UI;

/// <summary>Tells of a treasure that a gift would bring: what it does, and what it would be worth.</summary>
public class TreasureEffectModel : Model
{
    const int MinimumStrike = 67, MaximumStrike = 68;
    const int Strikes = 1, Gives = 2;

    public int treasureId { get; private set; }
    public int vipLevel { get; private set; }

    public void SetTreasureID(int treasureId, int vipLevel)
    {
        (this.treasureId, this.vipLevel) = (treasureId, vipLevel);
        WindowCenter.Instance.Open("TreasureEffectWin");
    }

    /// <param name="type">1: what it adds to blows against beasts at the level in <paramref name="value"/>; 2: the attributes of its first level.</param>
    public int GetFightPower(int treasureId, int type, int value)
    {
        var treasures = TreasureModel.Instance;
        return treasures.GetTreasureFightPower(treasureId, true) + type switch
        {
            Strikes when VIPKillNPCConfig.Get(Math.Max(1, value)) is { } strike =>
                UIHelper.GetFightPower(new() { [MinimumStrike] = strike.MinAtk, [MaximumStrike] = strike.MaxAtk }),
            Gives when treasures.TryGetTreasure(treasureId, out var treasure) && treasure.treasureStages is [{ unlockType: TreasureStageUnlock.Property } first, ..] =>
                TreasureModel.PowerOf(first),
            _ => 0,
        };
    }
}
