using System.Text.Json.Serialization;

namespace PracticeWorld.Features;

/// <summary>
/// A hero's boss kills of one day. RewardedKills counts the kills that gave a reward; kills without a
/// reward aren't counted, so that an additional reward bought later is still available.
/// </summary>
class DailyBossKills
{
    [JsonPropertyName("Felled")] public int RewardedKills;
    [JsonPropertyName("Pays")] public bool LastGaveReward;

    internal bool IsBelowLimit(int limit) => RewardedKills < limit;

    internal void CountKill(int limit)
    {
        LastGaveReward = IsBelowLimit(limit);
        if (LastGaveReward) RewardedKills++;
    }
}

/// <summary>
/// Bosses in a room or area that all players share. <see cref="WorldBosses"/> manages when they reappear; derived classes define how kills count
/// and what they drop.
/// </summary>
abstract class SharedBossFeature : Feature
{
    /// <summary>NPC ids of all bosses that the feature's list shows, dead ones included.</summary>
    internal abstract IEnumerable<int> BossIds { get; }
    /// <summary>Seconds until a killed boss reappears.</summary>
    internal abstract int RespawnSeconds { get; }
    internal virtual void OnBossKilled(Hero hero, int kind) { }
    /// <summary>True if the hero would get a reward for killing a boss now.</summary>
    internal virtual bool CanGetReward(Hero hero) => true;
    /// <summary>True if the hero gets a reward for the kill that was just counted.</summary>
    internal virtual bool GivesReward(Hero hero, int kind) => true;
    /// <summary>Items from the boss's own window, in addition to ordinary boss loot.</summary>
    internal abstract IEnumerable<int> GetDrops(Hero hero, int kind);
}
