namespace PracticeWorld.Dungeons;

/// <summary>Lessons for heroes: six teachers, each with one thing to teach, and pupils who have not learned it yet.</summary>
static class LessonPlans
{
    const int Seconds = 300, X = 32, Y = 28;

    static DungeonPlan Lesson(int line, int exp, int teacher, params (int Kind, int Count)[] pupils) =>
        new(MapIds.Trial, line, Seconds, exp, pupils.Length == 0 ? [new(X, Y, (teacher, 1))] : [new(X, Y, pupils), new(X, Y, (teacher, 1))]);

    internal static readonly DungeonPlan[] All =
    [
        Lesson(0, 6400, 14701), Lesson(1, 8400, 14702), Lesson(2, 10600, 14703),
        Lesson(3, 13500, 14704), Lesson(4, 17000, 14705), Lesson(5, 21500, 14706),
    ];
}
