/// <summary>Kinds of money, by the numbers that prices in tables and on the wire name.</summary>
public enum Money
{
    Diamonds = 1, BoundDiamonds = 2, Copper = 3, GuildCredit = 6,
    /// <summary>Runes are raised with the one, and joined with the other. Old runes become splinters, and these buy new ones.</summary>
    RuneEssence = 23, MagicEssence = 14,
    /// <summary>For the guild's store.</summary>
    GuildTokens = 15,
    /// <summary>Thanks for helping others in dungeons.</summary>
    Thanks = 17,
    /// <summary>Won in duels.</summary>
    Honour = 18,
    RuneSplinters = 24, TreasureMarks = 25, KettleMarks = 27, SoulDust = 28, SoulSplinters = 29, SoulCores = 30,
}
