using System.Text.Json;

namespace PracticeWorld.Features;

/// <summary>Records for the client's dungeon windows: countdowns, mission progress and results.</summary>
static class DungeonMessages
{
    internal static void SendCountdown(this Hero hero, DungeonCoolDownType type, double seconds) =>
        hero.Send(new H0431_tagTimeTick { Type = (byte)type, Tick = (uint)(Math.Max(0, seconds) * 1000) });

    /// <summary>The keys are the members of <see cref="DungeonMissionData"/>.</summary>
    internal static void SendMission(this Hero hero, Dictionary<string, object> dictionary) =>
        hero.Send(new H0319_tagFBHelp { Msg = JsonSerializer.Serialize(dictionary) });

    /// <summary>The keys are the members of <see cref="DungeonResult"/>.</summary>
    internal static void SendResult(this Hero hero, Dictionary<string, object> dictionary) =>
        hero.Send(new H0320_tagFBEnd { Msg = JsonSerializer.Serialize(dictionary) });
}
