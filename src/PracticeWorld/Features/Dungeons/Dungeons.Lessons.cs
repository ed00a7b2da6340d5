using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// Lessons: what they give follows from how well one has done, and some are only for heroes who bring company.
sealed partial class Dungeons
{
    /// <summary>By lesson: the grades of his pets and the levels of his mounts, together.</summary>
    static Dictionary<int, int> Company =>
        field ??= ConfigParse.GetDic<int, int>(Rules<FuncConfigConfig>.Get("MunekadoLockLimit")?.Numerical2 ?? "") ?? [];

    static bool MayLearn(Hero hero, DungeonPlan plan) => plan.Map != MapIds.Trial
        || (plan.Line == 0 || Of(hero).Grades.ContainsKey(plan.Map * 10 + plan.Line - 1))
        && CompanyOf(hero) >= Company.GetValueOrDefault(plan.Line);

    static int CompanyOf(Hero hero) =>
        Pets.All(hero).Sum(static pet => pet.Class) + Rides.All(hero).Sum(static mount => Math.Max(1, Rules<HorseConfig>.Get(mount)?.InitLV ?? 1));

    static IEnumerable<KeyValuePair<int, int>> LessonGives(DungeonPlan plan, int grade)
    {
        var row = Rules<TrialRewardsConfig>.All.FirstOrDefault(row => row.lineId == plan.Line && row.grade == grade);
        return RecordReading.Strict<int[][]>(row?.rewards ?? "[]").Select(static gift => KeyValuePair.Create(gift[0], gift[1]));
    }
}
