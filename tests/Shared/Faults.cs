using Xunit;

namespace Groundwork;

/// <summary>For tests that collect faults. Shows them in full, while the asserts of xunit show only the first 50 characters of each.</summary>
static class Faults
{
    const int MaxShown = 30;

    internal static void AssertNone(IEnumerable<string?> faults)
    {
        string?[] all = [.. faults.Distinct()];
        if (all.Length == 0) return;
        Assert.Fail(string.Join('\n', all.Take(MaxShown)) + (all.Length > MaxShown ? $"\nand {all.Length - MaxShown} more" : ""));
    }
}
