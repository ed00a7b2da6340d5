namespace PracticeWorld.Features;

/// <summary>Saves which tutorials each hero has finished.</summary>
sealed class Guides : Feature
{
    const int MarksOfWord = 31, Words = 8, All = 255;
    /// <summary>Heroes of this level or higher are created without the beginners' tutorials.</summary>
    const int KnowsHisWay = 10;
    /// <summary>Tutorials that other features refer to.</summary>
    internal const int FirstWalk = 1, FirstBlow = 12;

    // Must run before the unlocked functions are sent. Otherwise tutorials for old functions would start.
    protected override int Order => -11;

    sealed class FinishedGuides { public HashSet<int>? Done; }

    internal static HashSet<int> Of(Hero hero) =>
        hero.Saved<FinishedGuides>().Done ??= [.. ServerTables<GuideConfig>.All.Where(row => IsBehind(hero, row)).Select(static row => row.ID)];

    /// <summary>Tutorials without a trigger are started by other features.</summary>
    static bool IsBehind(Hero hero, GuideConfig row) => row.TriggerType != 0 && (
        row is { Type: (int)GuideType.NewBie, TriggerType: 1 or 12 or 51 } ? Functions.IsOpen(hero, row.Condition) : hero.Level >= KnowsHisWay);

    /// <summary>Marks tutorials as finished because the hero has learned their content elsewhere.</summary>
    internal void Knows(Hero hero, params int[] guides)
    {
        Of(hero).UnionWith(guides);
        OnLogin(hero);
    }

    public override void OnLogin(Hero hero)
    {
        var words = new uint[Words];
        foreach (int guide in Of(hero)) if (guide < Words * MarksOfWord) words[guide / MarksOfWord] |= 1u << guide % MarksOfWord;
        hero.Send(new HA710_tagMCGuideState { GuideState = words });
    }

    void Answer(Hero hero, CA222_tagCMSetGuideOK mark)
    {
        var done = Of(hero);
        bool seen = mark.IsOK == 1;
        if (mark.GuideIndex == All) { done.Clear(); if (seen) done.UnionWith(ServerTables<GuideConfig>.All.Select(static row => row.ID)); }
        else if (seen) done.Add(mark.GuideIndex); else done.Remove(mark.GuideIndex);
    }
}
