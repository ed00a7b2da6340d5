namespace PracticeWorld.Features;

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
        var learned = hero.Saved<HeroExp>();
        // At the highest level the experience is only added up.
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
