using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>Talents: each level gives a point, which the player spends on a talent.</summary>
sealed class Talents : Feature
{
    const int Function = FuncIds.Talents, Active = 1;

    sealed class TalentLevels { public Dictionary<int, int> Levels = []; }

    // Must run after all features that add to the attributes, because talents add shares of their total.
    protected override int Order => 100;

    static int FirstLevel => ServerTables<FuncOpenLVConfig>.Get(Function)!.LimitLV;
    static int GetFreePoints(Hero hero) => Math.Max(0, hero.Level - FirstLevel + 1 - hero.Saved<TalentLevels>().Levels.Values.Sum());
    internal static IEnumerable<int> GetSkillIds(Hero hero) => hero.Saved<TalentLevels>().Levels.Select(static one => one.Key + one.Value - 1);

    public override void OnLogin(Hero hero)
    {
        foreach (int skill in GetSkillIds(hero)) World.Get<Skills>().SendSkill(hero, 0, skill);
        SendPoints(hero);
    }

    static void SendPoints(Hero hero) => hero.SendValue(PlayerDataType.CDBPlayerRefresh_TalentPoint, (uint)GetFreePoints(hero));

    public override void OnLevelUp(Hero hero) => SendPoints(hero);

    /// <summary>Spends a point on a talent if its conditions are met. Returns false if the skill isn't a talent.</summary>
    internal bool Learn(Hero hero, int talent)
    {
        if (ServerTables<TalentConfig>.Get(talent) is not { } row) return false;
        var levels = hero.Saved<TalentLevels>().Levels;
        int level = levels.GetValueOrDefault(talent);
        var first = ServerTables<SkillConfig>.Get(talent)!;
        if (first.UseType != 1 << hero.Job || level >= first.SkillMaxLV || GetFreePoints(hero) < 1
            || !MeetsConditions(hero, row, ServerTables<SkillConfig>.Get(talent + level)!)) return true;
        levels[talent] = level + 1;
        World.Get<Skills>().SendSkill(hero, level > 0 ? talent + level - 1 : 0, talent + level);
        SendPoints(hero);
        World.Get<HeroHealth>().SendAttributes(hero);
        return true;
    }

    static bool MeetsConditions(Hero hero, TalentConfig row, SkillConfig next)
    {
        var levels = hero.Saved<TalentLevels>().Levels;
        int series = TalentHelper.RequireTalentSeries(next);
        int spent = levels.Where(one => ServerTables<TalentConfig>.Get(one.Key) is { } other && (other.type, other.series) == (row.type, series))
            .Sum(static one => one.Value);
        return spent >= TalentHelper.RequireTalentSeriesPoint(next)
            && (next.LearnSkillReq == 0 || levels.GetValueOrDefault(next.LearnSkillReq) >= next.LearnSkillLV)
            && ReikiRoots.GetPoints(hero, TalentHelper.RequireProperty(next)) >= TalentHelper.RequirePropertyValue(next);
    }

    /// <summary>Resets all talents for an item or diamonds.</summary>
    void Answer(Hero hero, CA550_tagCMResetMasterSkill request)
    {
        var (levels, price) = (hero.Saved<TalentLevels>().Levels, ServerTables<FuncConfigConfig>.Get("TalentResetBook")!);
        if (levels.Count == 0) return;
        bool paid = World.Get<Packs>().TryTake(hero, int.Parse(price.Numerical1), 1)
            || World.Get<Wallet>().Pay(hero, Money.Diamonds, uint.Parse(price.Numerical2));
        if (!paid) return;
        int[] oldSkills = [.. GetSkillIds(hero)];
        levels.Clear();
        foreach (int skill in oldSkills) hero.Send(new H0311_tagDeleteSkill { SkillID = (uint)skill });
        SendPoints(hero);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    /// <summary>Also adds the shares of crests. Unlike talents these have a fighting power of their own, which their window shows.</summary>
    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var effects in Skills.GetPassiveSkills(hero).Where(static row => row.Effect1 == Skills.AttributeEffect)
            .GroupBy(static row => row.EffectValue11))
        {
            var shares = effects.ToLookup(static row => ServerTables<TalentConfig>.Get(row.SkillTypeID) is not null, static row => row.EffectValue13);
            sum.Raise(effects.Key, shares[false].Sum(), countedShare: shares[true].Sum());
        }
    }
}
