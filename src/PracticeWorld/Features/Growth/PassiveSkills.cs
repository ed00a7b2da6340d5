namespace PracticeWorld.Features;

/// <summary>Passive skills in slots. There are two pages of slots, of which one is active. Some slots are unlocked by quests.</summary>
sealed class PassiveSkills : Feature
{
    const int Pages = 2, Holes = 3, OwnValues = 1;

    sealed class EquippedSkills
    {
        public int Page;
        public int[][] Skills = [.. Enumerable.Range(0, Pages).Select(static _ => new int[Holes])];
    }

    static readonly Lazy<Dictionary<int, int>> quests =
        new(static () => ConfigParse.GetDic<int, int>(ServerTables<FuncConfigConfig>.Get("PassSkillEquipLimit")?.Numerical4) ?? []);
    const int FirstHoleLevel = 8;

    internal static IEnumerable<int> Worn(Hero hero) => hero.Saved<EquippedSkills>() is var laid ? laid.Skills[laid.Page].Where(static skill => skill > 0) : [];

    static bool IsOpen(Hero hero, int hole) =>
        quests.Value.TryGetValue(hole, out int quest) ? Quests.Of(hero).Done.Contains(quest) : hero.Level >= FirstHoleLevel;

    public override void OnLogin(Hero hero)
    {
        var laid = hero.Saved<EquippedSkills>();
        hero.Send(new HB406_tagMCPassiveSet
        {
            PassiveSkills = [.. laid.Skills.Select(static page =>
                new HB406_tagMCPassiveSet.tagPassiveSkill { SkillIDList = [.. page.Select(static skill => (uint)skill)] })],
        });
        hero.Send(new HB407_tagMCPassivePage { Page = (byte)laid.Page });
        Follow(hero);
    }

    /// <summary>Sends one bit for each slot that a quest has unlocked. The client reads it from the quest values.</summary>
    internal void Follow(Hero hero)
    {
        uint open = (uint)quests.Value.Where(one => Quests.Of(hero).Done.Contains(one.Value)).Sum(static one => 1 << one.Key);
        hero.Send(new H0820_tagMissionDict { MissionID = OwnValues, DictKey = Vexal.UI.SkillModel.TASKHOLEKEY, DictValue = open });
    }

    void Answer(Hero hero, CB407_tagCMPassiveSet wish)
    {
        if (wish.Page >= Pages || wish.Index >= Holes || !IsOpen(hero, wish.Index)) return;
        if (wish.SkillID > 0 && !World.Get<Skills>().Knows(hero, (int)wish.SkillID, Skills.ByItself)) return;
        var page = hero.Saved<EquippedSkills>().Skills[wish.Page];
        if (wish.SkillID > 0 && page.Contains((int)wish.SkillID)) return;
        page[wish.Index] = (int)wish.SkillID;
        hero.Send(new HB408_tagMCPassiveSetAnswer { Page = wish.Page, Index = wish.Index, SkillID = wish.SkillID });
    }

    void Answer(Hero hero, CB408_tagCMPassivePage wish)
    {
        if (wish.Page >= Pages) return;
        hero.Saved<EquippedSkills>().Page = wish.Page;
        hero.Send(new HB407_tagMCPassivePage { Page = wish.Page });
    }
}
