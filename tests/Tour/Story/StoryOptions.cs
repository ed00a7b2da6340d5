using System.Globalization;

/// <summary>How the story is played.</summary>
/// <param name="Job">1 is the sword, 2 the staff.</param>
/// <param name="Minutes">The tour ends after so many minutes of the game, or when the story is over.</param>
/// <param name="Grows">The player also raises his hero: realm, skills, equipment, mount and pets.</param>
/// <param name="FollowsSideQuests">While the hero's level is too low for the story, he does side quests.</param>
/// <param name="OnlyHunts">He hunts all the time, to find out how fast he gains levels.</param>
/// <param name="MovesMouse">He moves his mouse all the time.</param>
/// <param name="IsRestless">He keeps pressing keys and buttons although the hero gets on without him.</param>
sealed record StoryOptions(byte Job, double Minutes, bool Grows, bool FollowsSideQuests, bool OnlyHunts, bool MovesMouse, bool IsRestless, ushort Level,
    int Seed)
{
    public const string Usage = """
        story sword|staff MINUTES [WAY] [LEVEL] [SEED]
        WAY is plain, grow, sides, hunt, mouse or restless, or several of them such as grow+restless.
        Without it the hero grows, starts at level 1 and has seed 1.
        """;

    static readonly string[] jobs = ["sword", "staff"], ways = ["plain", "grow", "sides", "hunt", "mouse", "restless"];

    /// <summary>Reads the words of the command line. Returns null if they make no sense.</summary>
    public static StoryOptions? Parse(string[] words)
    {
        if (words is not [var job, var length, .. var rest] || rest.Length > 3 || !jobs.Contains(job)) return null;
        string[] way = rest is [var named, ..] ? named.Split('+') : ["grow"];
        ushort level = 1;
        int seed = 1;
        if (!double.TryParse(length, CultureInfo.InvariantCulture, out double minutes) || way.Except(ways).Any()
            || rest.Length > 1 && !ushort.TryParse(rest[1], out level) || rest.Length > 2 && !int.TryParse(rest[2], out seed)) return null;
        return new((byte)(Array.IndexOf(jobs, job) + 1), minutes, way.Contains("grow"), way.Contains("sides"), way.Contains("hunt"),
            way.Contains("mouse"), way.Contains("restless"), level, seed);
    }
}
