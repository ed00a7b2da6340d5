namespace Client.Tests;

/// <summary>A test case for the server's rules: what a hero of this level does in a new world, and the expected result.</summary>
sealed record Trial(string Rule, ushort Level, Func<TestWorld, object> Act, object Expected)
{
    /// <summary>Runs each case in a world of its own, and reports all that failed.</summary>
    internal static void RunAll(params Trial[] trials)
    {
        var broken = new List<string>();
        foreach (var trial in trials)
        {
            using var world = new TestWorld(trial.Level);
            object came;
            try { came = trial.Act(world); }
            catch (Exception failure) { came = failure; }
            if (!came.Equals(trial.Expected)) broken.Add($"{trial.Rule}: {came} in place of {trial.Expected}");
        }
        Assert.True(broken.Count == 0, string.Join('\n', broken));
    }
}
