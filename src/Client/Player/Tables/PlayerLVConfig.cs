/// <summary>What each level asks and stands for.</summary>
public partial class PlayerLVConfig : TableRow<PlayerLVConfig>
{
    const long HundredMillion = 100000000;

    /// <summary>Experience to the next level: hundreds of millions, and the rest.</summary>
    public int LV, EXP1, EXP2;
    public int TalentPoint;
    /// <summary>Rewards count their experience in these.</summary>
    public int ReExp;
    /// <summary>What a hero of the level should have, in the world and in the ice vein.</summary>
    public int fightPower, IceLodeFightPower;

    public long Exp => EXP1 * HundredMillion + EXP2;
    public static long GetExpByPlayerLv(int lv) => Get(lv)?.Exp ?? 0;
}
