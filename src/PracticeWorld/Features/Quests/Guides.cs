namespace PracticeWorld.Features;

/// <summary>Saves which tutorials each hero has finished. The index <c>All</c> stands for all tutorials.</summary>
sealed class Guides : Feature
{
    const int BitsPerNumber = 31, NumberCount = 8, All = 255;
    /// <summary>Heroes of this level or higher are created without the beginners' tutorials.</summary>
    const int ExperiencedLevel = 10;
    /// <summary>Tutorials that other features refer to.</summary>
    internal const int MovementGuide = 1, AttackGuide = 12;

    // Must run before the unlocked functions are sent. Otherwise tutorials for old functions would start.
    protected override int Order => -11;

    sealed class FinishedGuides { public HashSet<int>? Done; }

    internal static HashSet<int> GetFinished(Hero hero) =>
        hero.Saved<FinishedGuides>().Done ??= [.. ServerTables<GuideConfig>.All.Where(row => IsNotNeeded(hero, row)).Select(static row => row.ID)];

    /// <summary>
    /// True if a new hero doesn't need this tutorial, because its function is already open or the hero's level is high enough. Tutorials without
    /// a trigger are always kept, because other features start them.
    /// </summary>
    static bool IsNotNeeded(Hero hero, GuideConfig row) => row.TriggerType != 0 && (
        row is { Type: (int)GuideType.NewBie, TriggerType: 1 or 12 or 51 } ? Functions.IsOpen(hero, row.Condition) : hero.Level >= ExperiencedLevel);

    /// <summary>Marks tutorials as finished because the hero has learned their content elsewhere.</summary>
    internal void MarkFinished(Hero hero, params int[] guides)
    {
        GetFinished(hero).UnionWith(guides);
        OnLogin(hero);
    }

    public override void OnLogin(Hero hero)
    {
        var bits = new uint[NumberCount];
        foreach (int guide in GetFinished(hero)) if (guide < NumberCount * BitsPerNumber) bits[guide / BitsPerNumber] |= 1u << guide % BitsPerNumber;
        hero.Send(new HA710_tagMCGuideState { GuideState = bits });
    }

    void Answer(Hero hero, CA222_tagCMSetGuideOK mark)
    {
        var done = GetFinished(hero);
        bool seen = mark.IsOK == 1;
        if (mark.GuideIndex == All) { done.Clear(); if (seen) done.UnionWith(ServerTables<GuideConfig>.All.Select(static row => row.ID)); }
        else if (seen) done.Add(mark.GuideIndex); else done.Remove(mark.GuideIndex);
    }
}
