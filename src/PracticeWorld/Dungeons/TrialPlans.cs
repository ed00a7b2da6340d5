using PracticeWorld.Features;

namespace PracticeWorld.Dungeons;

/// <summary>Six training fights, each against one teacher with a skill of its own.</summary>
sealed class TrialPlans : IDungeonPlans
{
    const int X = 32, Y = 28;

    static TrialLevel Taught(int line, int exp, int teacher) => new(line, exp, [new(X, Y, (teacher, 1))]);

    public IEnumerable<DungeonPlan> Plans =>
    [
        Taught(0, 6400, 14701), Taught(1, 8400, 14702), Taught(2, 10600, 14703), Taught(3, 13500, 14704), Taught(4, 17000, 14705), Taught(5, 21500, 14706),
    ];
}

/// <summary>One training fight. Its rewards depend on the grade, and some require trained pets and mounts.</summary>
sealed record TrialLevel : DungeonPlan
{
    const int Lasts = 300;

    internal TrialLevel(int line, int exp, MonsterWave[] waves) : base(MapIds.Trial, line, Lasts, exp, waves) => CountsAs = HeroActivity.TookLesson;

    /// <summary>By line: the required sum of the grades of the hero's pets and the levels of his mounts.</summary>
    static Dictionary<int, int> Company => field ??= ConfigParse.GetDic<int, int>(ServerTables.Text("MunekadoLockLimit", 2)) ?? [];

    static int CompanyOf(Hero hero) =>
        Pets.All(hero).Sum(static pet => pet.Class) + Mounts.All(hero).Sum(static mount => Math.Max(1, ServerTables<HorseConfig>.Get(mount)?.InitLV ?? 1));

    internal override bool CanEnter(PracticeServer world, Hero hero) =>
        (Line == 0 || Features.Dungeons.GradeOf(hero, Map, Line - 1) > 0) && CompanyOf(hero) >= Company.GetValueOrDefault(Line);

    internal override IEnumerable<Gift> GetRewards(PracticeServer world, Hero hero, int grade) =>
        Gift.Of(ServerTables<TrialRewardsConfig>.All.FirstOrDefault(row => row.lineId == Line && row.grade == grade)?.Items ?? []);
}
