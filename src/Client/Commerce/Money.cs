/// <summary>Currency types, numbered as in tables and network records.</summary>
public enum Money
{
    Diamonds = 1, BoundDiamonds = 2, Copper = 3, GuildCredit = 6,
    /// <summary>Rune essence upgrades runes, magic essence combines them. Old runes can be broken into splinters, which buy new runes.</summary>
    RuneEssence = 23, MagicEssence = 14,
    /// <summary>Currency of the guild store.</summary>
    GuildTokens = 15,
    /// <summary>Assist points, earned by helping other players in dungeons.</summary>
    Thanks = 17,
    /// <summary>Earned in arena duels.</summary>
    Honour = 18,
    RuneSplinters = 24, TreasureMarks = 25, AlchemyMarks = 27, SoulDust = 28, SoulSplinters = 29, SoulCores = 30,
    [System.Obsolete("The name of AlchemyMarks in older saved worlds")] KettleMarks = 27,
}
