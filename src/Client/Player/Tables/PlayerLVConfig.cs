/// <summary>Experience, talent points and expected fight power for each level.</summary>
public partial class PlayerLVConfig : TableRow<PlayerLVConfig>
{
    const long HundredMillion = 100000000;

    /// <summary>Experience to the next level: EXP1 counts hundreds of millions, EXP2 the rest.</summary>
    public int LV, EXP1, EXP2;
    public int TalentPoint;
    /// <summary>Base experience of the level. Rewards are multiples of it.</summary>
    public int ReExp;
    /// <summary>Fight power expected of a hero at this level, on open maps and in the ice vein dungeon.</summary>
    public int fightPower, IceLodeFightPower;

    public long Exp => EXP1 * HundredMillion + EXP2;
    public static long GetExpByPlayerLv(int lv) => Get(lv)?.Exp ?? 0;
}
