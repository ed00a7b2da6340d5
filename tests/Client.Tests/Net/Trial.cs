namespace Client.Tests;

/// <summary>A rule of the practice world: what somebody tries there, and what comes of it.</summary>
sealed record Trial(string Rule, ushort Level, Func<Counter, object> Tries, object Comes)
{
    /// <summary>Each in a world of its own. All that went otherwise are named.</summary>
    internal static void Hold(params Trial[] trials)
    {
        var broken = new List<string>();
        foreach (var trial in trials)
        {
            using var world = new Counter(trial.Level);
            object came;
            try { came = trial.Tries(world); }
            catch (Exception failure) { came = failure; }
            if (!came.Equals(trial.Comes)) broken.Add($"{trial.Rule}: {came} in place of {trial.Comes}");
        }
        Assert.True(broken.Count == 0, string.Join('\n', broken));
    }
}
