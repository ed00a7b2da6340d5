namespace PracticeWorld.Features;

/// <summary>Keeps for each hero which guides he has behind him.</summary>
sealed class Guides : Feature
{
    const int MarksOfWord = 31, Words = 8, All = 255;
    /// <summary>Who begins as late as this needs nobody to show him how one walks.</summary>
    const int KnowsHisWay = 10;
    /// <summary>Guides that others speak of.</summary>
    internal const int FirstWalk = 1, FirstBlow = 12;

    // Before the functions: a guide for one that has long been open shall not begin.
    protected override int Order => -11;

    sealed class FinishedGuides { public HashSet<int>? Done; }

    internal static HashSet<int> Of(Hero hero) =>
        hero.Saved<FinishedGuides>().Done ??= [.. ServerTables<GuideConfig>.All.Where(row => IsBehind(hero, row)).Select(static row => row.ID)];

    /// <summary>Those without a trigger are begun by whoever knows that they are needed.</summary>
    static bool IsBehind(Hero hero, GuideConfig row) => row.TriggerType != 0 && (
        row is { Type: (int)GuideType.NewBie, TriggerType: 1 or 12 or 51 } ? Functions.IsOpen(hero, row.Condition) : hero.Level >= KnowsHisWay);

    /// <summary>He has learned elsewhere what these would show him.</summary>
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
