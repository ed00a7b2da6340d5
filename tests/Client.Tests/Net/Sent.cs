using System.Text.RegularExpressions;

namespace Client.Tests;

/// <summary>The requests that the client sends, without a server. Only inside <see cref="Fresh"/>.</summary>
static partial class Sent
{
    public static void Begin() => GameNetSystem.Instance.BeginConnectGameServer("127.0.0.1", 1, null);

    /// <summary>The commands in their order, for example "0108 0107".</summary>
    public static string Commands => string.Join(' ', Code.Matches(DebugPkgCache.Text).Select(one => int.Parse(one.Groups[1].Value).ToString("X4")));

    [GeneratedRegex(@"\](\d+)")] private static partial Regex Code { get; }
}
