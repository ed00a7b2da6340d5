using PracticeWorld.Features;

namespace PracticeWorld.Dungeons;

/// <summary>
/// What a fight is about beside blows; each run of a plan that has one gets its own. It keeps the beasts of its run: their falls count for nothing
/// and leave nothing, because the plan says what there is to win.
/// </summary>
class DungeonMechanic(PracticeServer world, Hero hero, int hall) : IBossFight
{
    protected readonly PracticeServer world = world;
    protected readonly Hero hero = hero;
    protected readonly int hall = hall;

    protected Monsters Beasts => world.Get<Monsters>();
    protected Place At(int x, int y) => new(hero.MapID, x, y) { InstanceId = hall };

    /// <summary>A wave has come.</summary>
    internal virtual void OnWaveStarted(double now) { }
    /// <summary>A hundred times a second. True when there is something new to tell.</summary>
    internal virtual bool OnUpdate(double now) => false;
    internal virtual void OnActivity(HeroActivity deed, int what) { }
    /// <summary>What lies there for him to bend down for.</summary>
    internal virtual IEnumerable<(int Kind, Place At)> GetGatherables => [];
    internal virtual void FillMission(Dictionary<string, object> told) { }

    public float GetDamageFactor(Hero hero) => 1;
    public void OnDamaged(uint who, uint damage) { }
    public void OnKilled(Hero hero) { }
}
