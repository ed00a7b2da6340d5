using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Pets are stored as items in a pack of their own. One of them accompanies the hero and attacks his target. The first pet comes with the main
/// quest, the others are unlocked with items.
/// </summary>
sealed class Pets : Feature
{
    internal const int Function = FuncIds.Pets;
    const int Spark = 83101, ItsStory = 1007;
    /// <summary>A pet's object id is ten times its owner's id plus 1.</summary>
    const uint OfMaster = 10;
    const float Share = 0.2f;
    const double Bites = 2;

    readonly Dictionary<uint, Companion> outside = [];

    /// <summary>One pet, read from the data of its item.</summary>
    internal readonly record struct Pet(int Kind, int Class, int Exp, bool Goes)
    {
        internal static Pet Of(ItemStack thing)
        {
            var data = ConfigParse.Analysis(thing.Data) ?? [];
            int First(int key) => data.GetValueOrDefault(key) is [var first, ..] ? first : 0;
            return new(thing.Item, First(ItemUseDataKey.pet_ClassLV) + 1, First(208), First(ItemUseDataKey.pet_State) == 1);
        }

        internal PetInfoConfig Row => ServerTables<PetInfoConfig>.Get(Kind)!;
        internal IEnumerable<int> Skills { get { int rank = Class; return Row.SkillID.Zip(Row.SkillUnLock).Where(one => one.Second <= rank).Select(static one => one.First); } }
        /// <summary>Left out if it is empty, because the client can't read the rest after an empty list.</summary>
        string Learned => Skills.Any() ? $"'201':[{string.Join(',', Skills)}]," : "";
        internal string Text => $"{{'200':[{Kind}],{Learned}'202':[{Class - 1}],'204':[{(Goes ? 1 : 0)}],'208':[{Exp}]}}";
    }

    internal static IEnumerable<Pet> All(Hero hero) => Packs.Of(hero, PackType.PetPack).Values.Select(Pet.Of);
    internal static Pet? Out(Hero hero) => All(hero).Where(static pet => pet.Goes).Select(static pet => (Pet?)pet).FirstOrDefault();
    static PetClassCostConfig? RankOf(Pet pet) => ServerTables<PetClassCostConfig>.All.FirstOrDefault(row => row.PetID == pet.Kind && row.Rank == pet.Class);
    /// <summary>Additional attack of the active pet, from the ranks of all pets.</summary>
    internal static int Bite(Hero hero) => All(hero).Sum(static pet => RankOf(pet)?.AtkAdd ?? 0);

    static (int Item, int Gives) Biscuit { get; } =
        ServerTables<FuncConfigConfig>.Get("PetUpItem") is { } row ? (int.Parse(row.Numerical1), int.Parse(row.Numerical2)) : default;

    /// <summary>A hero who starts at a higher level has the pets that others have unlocked by then, and has fed them equally.</summary>
    public override void OnHeroCreated(Hero hero)
    {
        if (hero.Began <= 1) return;
        foreach (var row in FoundBy(hero.Began)) Add(hero, Fed(new(row.ID, 1, 0, false), ShareAt(hero.Began)));
    }

    static PetInfoConfig[] FoundBy(int level) => [.. ServerTables<PetInfoConfig>.All.Where(row => row.ID != Spark && ServerTables<ItemConfig>.Get(row.UnLockNeedItemID)?.UseLV <= level)];
    /// <summary>Experience that each pet has received by then, the first one included.</summary>
    static int ShareAt(int level) => (int)(StartingProgress.Days(level) * StartingProgress.FeedADay / (FoundBy(level).Length + 1)) * Biscuit.Gives;

    public override void OnLogin(Hero hero)
    {
        Follow(hero);
        Packs.Send(hero, PackType.PetPack);
    }

    /// <summary>Gives the first pet when its quest is done.</summary>
    internal void Follow(Hero hero)
    {
        if (!Quests.Of(hero).Done.Contains(ItsStory) || All(hero).Any(static pet => pet.Kind == Spark)) return;
        Add(hero, Fed(new(Spark, 1, 0, Out(hero) is null), hero.Began > 1 ? ShareAt(hero.Began) : 0));
    }

    void Add(Hero hero, Pet pet)
    {
        World.Get<Packs>().Give(hero, pet.Kind, 1, PackType.PetPack, new() { Item = pet.Kind, Data = pet.Text });
        if (!hero.IsInWorld) return;
        if (pet.Goes) Appear(hero, [.. World.HeroesOn(Place.Of(hero))]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    void Answer(Hero hero, CA702_tagCMActivatePet wish)
    {
        if (ServerTables<PetInfoConfig>.Get((int)wish.PetNPCID) is not { UnLockNeedItemCnt: > 0 } row || !Functions.IsOpen(hero, Function)) return;
        if (All(hero).Any(pet => pet.Kind == row.ID) || !World.Get<Packs>().Take(hero, row.UnLockNeedItemID, row.UnLockNeedItemCnt)) return;
        Add(hero, new(row.ID, Math.Max(1, row.InitRank), 0, Out(hero) is null));
    }

    void Answer(Hero hero, CA704_tagCMPetClassUP wish)
    {
        if (!Packs.Of(hero, PackType.PetPack).TryGetValue(wish.PetItemIndex, out var thing) || !Functions.IsOpen(hero, Function)) return;
        var pet = Pet.Of(thing);
        if (pet.Class >= pet.Row.MaxRank || RankOf(pet) is not { } rank) return;
        int count = Math.Min(wish.UseItemCnt, (rank.UpNeedExp - pet.Exp + Biscuit.Gives - 1) / Biscuit.Gives);
        if (count <= 0 || !World.Get<Packs>().Take(hero, Biscuit.Item, count)) return;
        var grown = Fed(pet, count * Biscuit.Gives);
        thing.Data = grown.Text;
        World.ReportActivity(hero, HeroActivity.RaisedPet, grown.Class - pet.Class);
        World.ReportActivity(hero, HeroActivity.Fed, count);
        Packs.SendPlace(hero, PackType.PetPack, wish.PetItemIndex);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    static Pet Fed(Pet pet, int exp)
    {
        pet = pet with { Exp = pet.Exp + exp };
        while (pet.Class < pet.Row.MaxRank && RankOf(pet) is { } rank && pet.Exp >= rank.UpNeedExp) pet = pet with { Class = pet.Class + 1, Exp = pet.Exp - rank.UpNeedExp };
        return pet.Class < pet.Row.MaxRank ? pet : pet with { Exp = 0 };
    }

    /// <summary>Makes another pet the active one.</summary>
    void Answer(Hero hero, C1603_tagCPetStateChange wish)
    {
        var all = Packs.Of(hero, PackType.PetPack);
        if (wish.State != 1 || !all.TryGetValue((int)wish.PetID, out var chosen) || Pet.Of(chosen) is var next && (next.Goes || next.Class < next.Row.UseNeedRank)) return;
        foreach (var (place, thing) in all.OrderBy(one => one.Value == chosen).ToArray())
        {
            var pet = Pet.Of(thing);
            if (thing != chosen && !pet.Goes) continue;
            thing.Data = (pet with { Goes = thing == chosen }).Text;
            Packs.SendPlace(hero, PackType.PetPack, place);
        }
        Appear(hero, [.. World.HeroesOn(Place.Of(hero))]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    /// <summary>The client shows its own hero's pet by itself. This shows it to the others, and theirs to him.</summary>
    public override void OnMapEntered(Hero hero)
    {
        outside.Remove(hero.ID);
        var others = World.HeroesOn(Place.Of(hero)).Where(one => one != hero).ToArray();
        Appear(hero, others);
        foreach (var other in others) if (outside.TryGetValue(other.ID, out var pet)) Show(hero, pet);
    }

    void Appear(Hero hero, Hero[] to)
    {
        if (Out(hero) is null) return;
        float learned = Bite(hero) / Math.Max(1f, World.Get<HeroHealth>().AttributesOf(hero)[HeroAttributes.Attack]);
        var pet = outside[hero.ID] = new(hero.ID * OfMaster + 1, hero, Share + learned, Bites);
        foreach (var one in to) Show(one, pet);
    }

    static void Show(Hero to, Companion pet)
    {
        if (Out(pet.Master) is { } own)
            to.Send(new H0435_tagPetAppear
            {
                PetID = pet.ID, NPCID = (uint)own.Kind, PlayerID = pet.Master.ID, PosX = pet.At.CellX, PosY = pet.At.CellY,
            });
    }

    /// <summary>Object id of the pet that accompanies the hero, or null.</summary>
    internal uint? Beside(Hero hero) => outside.GetValueOrDefault(hero.ID)?.ID;

    public override void OnDisconnected(Hero hero) => outside.Remove(hero.ID);

    public override void OnUpdate(double seconds)
    {
        foreach (var pet in outside.Values) if (pet.Master.IsInWorld) pet.Live(World, (float)seconds, Clocks.ExactReal);
    }
}
