using PracticeWorld.Features;

namespace PracticeWorld.Dungeons;

/// <summary>Six training fights, each against one teacher with a skill of its own.</summary>
sealed class TrialPlans : IDungeonPlans
{
    const int X = 32, Y = 28;

    static TrialLevel CreateLevel(int line, int exp, int teacher) => new(line, exp, [new(X, Y, (teacher, 1))]);

    public IEnumerable<DungeonPlan> Plans =>
    [
        CreateLevel(0, 6400, 14701), CreateLevel(1, 8400, 14702), CreateLevel(2, 10600, 14703), CreateLevel(3, 13500, 14704),
        CreateLevel(4, 17000, 14705), CreateLevel(5, 21500, 14706),
    ];
}

/// <summary>One training fight. Its rewards depend on the grade, and some require trained pets and mounts.</summary>
sealed record TrialLevel : DungeonPlan
{
    const int TimeLimit = 300;

    internal TrialLevel(int line, int exp, MonsterWave[] waves) : base(MapIds.Trial, line, TimeLimit, exp, waves) =>
        CountsAs = HeroActivity.WonTrial;

    /// <summary>By line: the required sum of the grades of the hero's pets and the levels of his mounts.</summary>
    static Dictionary<int, int> RequiredCompanions => field ??= ConfigParse.GetDic<int, int>(ServerTables.Text("MunekadoLockLimit", 2)) ?? [];

    static int GetCompanionLevels(Hero hero) =>
        Pets.GetPets(hero).Sum(static pet => pet.Class)
            + Mounts.GetUnlocked(hero).Sum(static mount => Math.Max(1, ServerTables<HorseConfig>.Get(mount)?.InitLV ?? 1));

    internal override bool CanEnter(PracticeServer world, Hero hero) =>
        (Line == 0 || Features.Dungeons.GetGrade(hero, Map, Line - 1) > 0) && GetCompanionLevels(hero) >= RequiredCompanions.GetValueOrDefault(Line);

    internal override IEnumerable<Gift> GetRewards(PracticeServer world, Hero hero, int grade) =>
        Gift.FromItems(ServerTables<TrialRewardsConfig>.All.FirstOrDefault(row => row.lineId == Line && row.grade == grade)?.Items ?? []);
}
