using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Pets live as things in a pack of their own; one of them goes with the hero and helps him. The first, a pup who would not sleep,
/// stays with whoever has found it.
/// </summary>
sealed class Pets : Feature
{
    const int Spark = 83101, ItsStory = 1007;
    /// <summary>A pet's number is ten times its master's, and one.</summary>
    const uint OfMaster = 10;
    const float Share = 0.2f;
    const double Bites = 2;

    readonly Dictionary<uint, Fellow> outside = [];

    /// <summary>As clients read it: which pet, its class, and whether it is out.</summary>
    static string DataOf(int pet, bool goes) => $"{{'200':[{pet}],'202':[0],'204':[{(goes ? 1 : 0)}]}}";
    static bool Goes(Stack pet) => pet.Data.Contains("'204':[1]", StringComparison.Ordinal);
    static Stack? Out(Hero hero) => Packs.Of(hero, PackType.PetPack).Values.FirstOrDefault(Goes);

    public override void AtLogin(Hero hero)
    {
        Follow(hero);
        Packs.Send(hero, PackType.PetPack);
    }

    /// <summary>The story has brought him a pet.</summary>
    internal void Follow(Hero hero)
    {
        if (!Quests.Of(hero).Done.Contains(ItsStory) || Packs.Of(hero, PackType.PetPack).Values.Any(static one => one.Item == Spark)) return;
        World.Get<Packs>().Give(hero, Spark, 1, PackType.PetPack, new() { Item = Spark, Data = DataOf(Spark, Out(hero) is null) });
        if (hero.InWorld) Appear(hero, [.. World.HeroesOn(Place.Of(hero))]);
    }

    /// <summary>Another of his pets goes with him now.</summary>
    void Answer(Hero hero, C1603_tagCPetStateChange wish)
    {
        var all = Packs.Of(hero, PackType.PetPack);
        if (wish.State != 1 || !all.TryGetValue((int)wish.PetID, out var chosen) || Goes(chosen)) return;
        foreach (var (place, pet) in all.ToArray())
        {
            if (pet != chosen && !Goes(pet)) continue;
            pet.Data = DataOf(pet.Item, pet == chosen);
            Packs.Tell(hero, PackType.PetPack, place);
        }
        Appear(hero, [.. World.HeroesOn(Place.Of(hero))]);
    }

    /// <summary>His own client brings it along by itself; he sees those of others, and they his.</summary>
    public override void Arrives(Hero hero)
    {
        outside.Remove(hero.ID);
        var others = World.HeroesOn(Place.Of(hero)).Where(one => one != hero).ToArray();
        Appear(hero, others);
        foreach (var other in others) if (outside.TryGetValue(other.ID, out var pet)) Show(hero, pet);
    }

    void Appear(Hero hero, Hero[] to)
    {
        if (Out(hero) is null) return;
        var pet = outside[hero.ID] = new(hero.ID * OfMaster + 1, hero, Share, Bites);
        foreach (var one in to) Show(one, pet);
    }

    static void Show(Hero to, Fellow pet)
    {
        if (Out(pet.Master) is { } thing)
            to.Send(new H0435_tagPetAppear
            {
                PetID = pet.ID, NPCID = (uint)thing.Item, PlayerID = pet.Master.ID, PosX = pet.At.CellX, PosY = pet.At.CellY,
            });
    }

    public override void Leaves(Hero hero)
    {
        if (!outside.Remove(hero.ID, out var pet)) return;
        foreach (var one in World.HeroesOn(Place.Of(hero))) if (one != hero) one.Send(new H0407_tagNPCDisappear { NPCID = [pet.ID] });
    }

    public override void Step(double seconds)
    {
        foreach (var pet in outside.Values) if (pet.Master.InWorld) pet.Live(World, (float)seconds, Clocks.ExactReal);
    }
}
