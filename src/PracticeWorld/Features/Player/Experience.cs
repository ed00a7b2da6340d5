namespace PracticeWorld.Features;

/// <summary>Experience, and the levels that it brings.</summary>
public sealed class Experience : Feature
{
    const byte FromMonsters = 0;

    sealed class HeroExp { public uint Exp; }

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) => record.TotalExp = hero.Saved<HeroExp>().Exp;

    /// <param name="source">As clients tell apart where it comes from.</param>
    public void AddExp(Hero hero, uint exp, byte source = FromMonsters)
    {
        // Some places teach nothing, and nobody wants to read that.
        if (exp == 0) return;
        var learned = hero.Saved<HeroExp>();
        // Nobody grows out of the last level: there it only adds up.
        learned.Exp += Math.Min(exp, uint.MaxValue - learned.Exp);
        hero.Send(new HB405_tagMCAddExp { Exp = exp, Source = source });
        bool grown = false;
        while (ServerTables<PlayerLVConfig>.Get(hero.Level) is { EXP1: 0, EXP2: > 0 } level && learned.Exp >= level.EXP2)
        {
            (learned.Exp, hero.Level, grown) = (learned.Exp - (uint)level.EXP2, (ushort)(hero.Level + 1), true);
            hero.SendValue(PlayerDataType.LV, hero.Level);
        }
        hero.SendValue(PlayerDataType.TotalExp, learned.Exp);
        if (grown) World.ForEachFeature(feature => feature.OnLevelUp(hero));
    }
}
