namespace PracticeWorld.Features;

/// <summary>Passive skills in slots. There are two pages of slots, of which one is active. Some slots are unlocked by quests.</summary>
sealed class PassiveSkills : Feature
{
    const int PageCount = 2, SlotsPerPage = 3, HeroValuesMission = 1;

    sealed class EquippedSkills
    {
        public int Page;
        public int[][] Skills = [.. Enumerable.Range(0, PageCount).Select(static _ => new int[SlotsPerPage])];
    }

    static readonly Lazy<Dictionary<int, int>> quests =
        new(static () => ConfigParse.GetDic<int, int>(ServerTables<FuncConfigConfig>.Get("PassSkillEquipLimit")?.Numerical4) ?? []);
    const int FirstSlotLevel = 8;

    internal static IEnumerable<int> GetEquipped(Hero hero) =>
        hero.Saved<EquippedSkills>() is var equipped ? equipped.Skills[equipped.Page].Where(static skill => skill > 0) : [];

    static bool IsOpen(Hero hero, int slot) =>
        quests.Value.TryGetValue(slot, out int quest) ? Quests.GetQuests(hero).Done.Contains(quest) : hero.Level >= FirstSlotLevel;

    public override void OnLogin(Hero hero)
    {
        var equipped = hero.Saved<EquippedSkills>();
        hero.Send(new HB406_tagMCPassiveSet
        {
            PassiveSkills = [.. equipped.Skills.Select(static page =>
                new HB406_tagMCPassiveSet.tagPassiveSkill { SkillIDList = [.. page.Select(static skill => (uint)skill)] })],
        });
        hero.Send(new HB407_tagMCPassivePage { Page = (byte)equipped.Page });
        SendUnlockedSlots(hero);
    }

    /// <summary>Sends one bit for each slot that a quest has unlocked. The client reads it from the quest values.</summary>
    internal void SendUnlockedSlots(Hero hero)
    {
        uint unlockedBits = (uint)quests.Value.Where(one => Quests.GetQuests(hero).Done.Contains(one.Value)).Sum(static one => 1 << one.Key);
        hero.Send(new H0820_tagMissionDict { MissionID = HeroValuesMission, DictKey = Vexal.UI.SkillModel.TASKHOLEKEY, DictValue = unlockedBits });
    }

    void Answer(Hero hero, CB407_tagCMPassiveSet request)
    {
        if (request.Page >= PageCount || request.Index >= SlotsPerPage || !IsOpen(hero, request.Index)) return;
        if (request.SkillID > 0 && !World.Get<Skills>().HasLearned(hero, (int)request.SkillID, Skills.PassiveSkill)) return;
        var page = hero.Saved<EquippedSkills>().Skills[request.Page];
        if (request.SkillID > 0 && page.Contains((int)request.SkillID)) return;
        page[request.Index] = (int)request.SkillID;
        hero.Send(new HB408_tagMCPassiveSetAnswer { Page = request.Page, Index = request.Index, SkillID = request.SkillID });
    }

    void Answer(Hero hero, CB408_tagCMPassivePage request)
    {
        if (request.Page >= PageCount) return;
        hero.Saved<EquippedSkills>().Page = request.Page;
        hero.Send(new HB407_tagMCPassivePage { Page = request.Page });
    }
}
