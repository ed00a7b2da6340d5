using PracticeWorld.Features;

namespace PracticeWorld.Dungeons;

/// <summary>
/// Additional rules of a dungeon fight, for example when the boss can be hurt. Each run has its own object. Monsters that belong to it give no
/// loot and no experience of their own, because the dungeon's plan defines the rewards.
/// </summary>
class DungeonMechanic(PracticeServer world, Hero hero, int hall) : IBossFight
{
    protected readonly PracticeServer world = world;
    protected readonly Hero hero = hero;
    protected readonly int instanceId = hall;

    protected Monsters Monsters => world.Get<Monsters>();
    protected Place PlaceAt(int x, int y) => new(hero.MapID, x, y) { InstanceId = instanceId };

    /// <summary>Called when a wave of monsters has appeared.</summary>
    internal virtual void OnWaveStarted(double now) { }
    /// <summary>Called about a hundred times a second. Returns true if the client needs a new mission record.</summary>
    internal virtual bool OnUpdate(double now) => false;
    internal virtual void OnActivity(HeroActivity activity, int targetId) { }
    /// <summary>Objects in the dungeon that the hero can gather now.</summary>
    internal virtual IEnumerable<(int Kind, Place At)> GetGatherables => [];
    internal virtual void FillMission(Dictionary<string, object> dictionary) { }

    public float GetDamageFactor(Hero hero) => 1;
    public void OnDamaged(uint attackerId, uint damage) { }
    public void OnKilled(Hero hero) { }
}
