namespace PracticeWorld.Features;

/// <summary>The hero's experience, and his rise to the next level.</summary>
public sealed class Experience : Feature
{
    const byte FromMonsters = 0;

    sealed class HeroExp { public uint Exp; }

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) => record.TotalExp = hero.Saved<HeroExp>().Exp;

    /// <param name="source">The origin of the experience, in the client's numbers.</param>
    public void AddExp(Hero hero, uint exp, byte source = FromMonsters)
    {
        // Some dungeons give no experience, and the client would show a message about 0.
        if (exp == 0) return;
        var heroExp = hero.Saved<HeroExp>();
        // At the highest level the experience is only added up.
        heroExp.Exp += Math.Min(exp, uint.MaxValue - heroExp.Exp);
        hero.Send(new HB405_tagMCAddExp { Exp = exp, Source = source });
        bool hasNewLevel = false;
        while (ServerTables<PlayerLVConfig>.Get(hero.Level) is { EXP1: 0, EXP2: > 0 } level && heroExp.Exp >= level.EXP2)
        {
            (heroExp.Exp, hero.Level, hasNewLevel) = (heroExp.Exp - (uint)level.EXP2, (ushort)(hero.Level + 1), true);
            hero.SendValue(PlayerDataType.LV, hero.Level);
        }
        hero.SendValue(PlayerDataType.TotalExp, heroExp.Exp);
        if (hasNewLevel) World.ForEachFeature(feature => feature.OnLevelUp(hero));
    }
}
