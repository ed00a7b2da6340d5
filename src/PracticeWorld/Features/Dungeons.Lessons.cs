using PracticeWorld.Dungeons;

namespace PracticeWorld.Features;

// Lessons: what they give follows from how well one has done, and some are only for heroes who bring company.
sealed partial class Dungeons
{
    static IEnumerable<KeyValuePair<int, int>> LessonGives(DungeonPlan plan, int grade) =>
        RecordReading.Strict<int[][]>(Rules<TrialRewardsConfig>.All.FirstOrDefault(row => row.lineId == plan.Line && row.grade == grade)?.rewards ?? "[]")
            .Select(static gift => KeyValuePair.Create(gift[0], gift[1]));
}
