namespace Vexal.UI;

/// <summary>Data for previewing a treasure that comes with a gift: its effect and fight power.</summary>
public class TreasureEffectModel : Model
{
    const int MinMonsterDamage = 67, MaxMonsterDamage = 68;
    const int MonsterDamageType = 1, AttributesType = 2;

    public int treasureId { get; private set; }
    public int vipLevel { get; private set; }

    public void SetTreasureID(int treasureId, int vipLevel)
    {
        (this.treasureId, this.vipLevel) = (treasureId, vipLevel);
        WindowCenter.Instance.Open("TreasureEffectWin");
    }

    /// <param name="type">1 for the damage against monsters at the level given by <paramref name="value"/>, 2 for the attributes of the
    /// treasure's first level.</param>
    public int GetFightPower(int treasureId, int type, int value)
    {
        var treasures = TreasureModel.Instance;
        return treasures.GetTreasureFightPower(treasureId, true) + type switch
        {
            MonsterDamageType when VIPKillNPCConfig.Get(Math.Max(1, value)) is { } damageRow =>
                UIHelper.GetFightPower(new() { [MinMonsterDamage] = damageRow.MinAtk, [MaxMonsterDamage] = damageRow.MaxAtk }),
            AttributesType when treasures.TryGetTreasure(treasureId, out var treasure)
                && treasure.treasureStages is [{ unlockType: TreasureStageUnlock.Property } first, ..] =>
                TreasureModel.GetStagePower(first),
            _ => 0,
        };
    }
}
