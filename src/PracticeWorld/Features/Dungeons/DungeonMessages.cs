using System.Text.Json;

namespace PracticeWorld.Features;

/// <summary>What the windows of a dungeon live by, whoever keeps it: countdowns, how it stands and how it ended.</summary>
static class DungeonMessages
{
    internal static void SendCountdown(this Hero hero, DungeonCoolDownType what, double seconds) =>
        hero.Send(new H0431_tagTimeTick { Type = (byte)what, Tick = (uint)(Math.Max(0, seconds) * 1000) });

    /// <summary>By the names of <see cref="DungeonMissionData"/>.</summary>
    internal static void SendMission(this Hero hero, Dictionary<string, object> told) =>
        hero.Send(new H0319_tagFBHelp { Msg = JsonSerializer.Serialize(told) });

    /// <summary>By the names of <see cref="DungeonResult"/>.</summary>
    internal static void SendResult(this Hero hero, Dictionary<string, object> told) => hero.Send(new H0320_tagFBEnd { Msg = JsonSerializer.Serialize(told) });
}
