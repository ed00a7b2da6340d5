using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>
/// Pets are stored as items in a pack of their own. One of them accompanies the hero and attacks his target. The first pet comes with the main
/// quest, the others are unlocked with items.
/// </summary>
sealed class Pets : Feature
{
    internal const int Function = FuncIds.Pets;
    const int FirstPet = 83101, FirstPetQuest = 1007;
    /// <summary>A pet's object id is ten times its owner's id plus 1.</summary>
    const uint IdFactor = 10;
    const float DamageFactor = 0.2f;
    const double SecondsPerAttack = 2;

    readonly Dictionary<uint, Companion> activePets = [];

    /// <summary>One pet, read from the data of its item.</summary>
    internal readonly record struct Pet(int Kind, int Class, int Exp, bool IsActive)
    {
        internal static Pet Read(ItemStack stack)
        {
            var data = ConfigParse.Analysis(stack.Data) ?? [];
            int First(int key) => data.GetValueOrDefault(key) is [var first, ..] ? first : 0;
            return new(stack.Item, First(ItemUseDataKey.pet_ClassLV) + 1, First(208), First(ItemUseDataKey.pet_State) == 1);
        }

        internal PetInfoConfig Row => ServerTables<PetInfoConfig>.Get(Kind)!;
        internal IEnumerable<int> Skills { get { int rank = Class; return Row.SkillID.Zip(Row.SkillUnLock).Where(one => one.Second <= rank).Select(static one => one.First); } }
        /// <summary>Left out if it is empty, because the client can't read the rest after an empty list.</summary>
        string SkillText => Skills.Any() ? $"'201':[{string.Join(',', Skills)}]," : "";
        internal string Text => $"{{'200':[{Kind}],{SkillText}'202':[{Class - 1}],'204':[{(IsActive ? 1 : 0)}],'208':[{Exp}]}}";
    }

    internal static IEnumerable<Pet> GetPets(Hero hero) => Packs.GetPack(hero, PackType.PetPack).Values.Select(Pet.Read);
    internal static Pet? GetActivePet(Hero hero) => GetPets(hero).Where(static pet => pet.IsActive).Select(static pet => (Pet?)pet).FirstOrDefault();
    static PetClassCostConfig? GetRankRow(Pet pet) =>
        ServerTables<PetClassCostConfig>.All.FirstOrDefault(row => row.PetID == pet.Kind && row.Rank == pet.Class);
    /// <summary>Additional attack of the active pet, from the ranks of all pets.</summary>
    internal static int GetAttack(Hero hero) => GetPets(hero).Sum(static pet => GetRankRow(pet)?.AtkAdd ?? 0);

    static (int Item, int ExpPerItem) FeedItem { get; } =
        ServerTables<FuncConfigConfig>.Get("PetUpItem") is { } row ? (int.Parse(row.Numerical1), int.Parse(row.Numerical2)) : default;

    /// <summary>A hero who starts at a higher level has the pets that others have unlocked by then, and has fed them equally.</summary>
    public override void OnHeroCreated(Hero hero)
    {
        if (hero.StartLevel <= 1) return;
        foreach (var row in GetPetsAtLevel(hero.StartLevel)) Add(hero, AddExp(new(row.ID, 1, 0, false), GetStartExp(hero.StartLevel)));
    }

    static PetInfoConfig[] GetPetsAtLevel(int level) =>
        [.. ServerTables<PetInfoConfig>.All.Where(row => row.ID != FirstPet && ServerTables<ItemConfig>.Get(row.UnLockNeedItemID)?.UseLV <= level)];
    /// <summary>Experience that each pet has received by then, the first one included.</summary>
    static int GetStartExp(int level) =>
        (int)(StartingProgress.GetDaysToReach(level) * StartingProgress.FeedPerDay / (GetPetsAtLevel(level).Length + 1)) * FeedItem.ExpPerItem;

    public override int GetLifetimeUsesLeft(Hero hero, ItemConfig item) => item.Type != ItemTypes.PetUnlock ? int.MaxValue
        : ServerTables<PetInfoConfig>.All.Where(row => row.UnLockNeedItemID == item.ID && !GetPets(hero).Any(pet => pet.Kind == row.ID))
            .Sum(static row => row.UnLockNeedItemCnt);

    public override void OnLogin(Hero hero)
    {
        GiveFirstPet(hero);
        Packs.Send(hero, PackType.PetPack);
    }

    /// <summary>Gives the first pet when its quest is done.</summary>
    internal void GiveFirstPet(Hero hero)
    {
        if (!Quests.GetQuests(hero).Done.Contains(FirstPetQuest) || GetPets(hero).Any(static pet => pet.Kind == FirstPet)) return;
        Add(hero, AddExp(new(FirstPet, 1, 0, GetActivePet(hero) is null), hero.StartLevel > 1 ? GetStartExp(hero.StartLevel) : 0));
    }

    void Add(Hero hero, Pet pet)
    {
        World.Get<Packs>().TryAdd(hero, pet.Kind, 1, PackType.PetPack, new() { Item = pet.Kind, Data = pet.Text });
        if (!hero.IsInWorld) return;
        if (pet.IsActive) ShowToPlayers(hero, [.. World.HeroesOn(Place.Of(hero))]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    void Answer(Hero hero, CA702_tagCMActivatePet request)
    {
        if (ServerTables<PetInfoConfig>.Get((int)request.PetNPCID) is not { UnLockNeedItemCnt: > 0 } row || !Functions.IsOpen(hero, Function)) return;
        if (GetPets(hero).Any(pet => pet.Kind == row.ID) || !World.Get<Packs>().TryTake(hero, row.UnLockNeedItemID, row.UnLockNeedItemCnt)) return;
        Add(hero, new(row.ID, Math.Max(1, row.InitRank), 0, GetActivePet(hero) is null));
    }

    void Answer(Hero hero, CA704_tagCMPetClassUP request)
    {
        if (!Packs.GetPack(hero, PackType.PetPack).TryGetValue(request.PetItemIndex, out var stack) || !Functions.IsOpen(hero, Function)) return;
        var pet = Pet.Read(stack);
        if (pet.Class >= pet.Row.MaxRank || GetRankRow(pet) is not { } rank) return;
        int count = Math.Min(request.UseItemCnt, (rank.UpNeedExp - pet.Exp + FeedItem.ExpPerItem - 1) / FeedItem.ExpPerItem);
        if (count <= 0 || !World.Get<Packs>().TryTake(hero, FeedItem.Item, count)) return;
        var upgraded = AddExp(pet, count * FeedItem.ExpPerItem);
        stack.Data = upgraded.Text;
        World.ReportActivity(hero, HeroActivity.RaisedPet, upgraded.Class - pet.Class);
        World.ReportActivity(hero, HeroActivity.Fed, count);
        Packs.SendSlot(hero, PackType.PetPack, request.PetItemIndex);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    public override void AddAttributes(Hero hero, HeroAttributes sum)
    {
        foreach (var pet in GetPets(hero))
        {
            sum.Add(HeroAttributes.PetAttack, GetRankRow(pet)?.AtkAdd ?? 0);
            sum.AdditionalPower += Numbers.ReadOr<int>(pet.Row.InitFightPower);
            sum.AddSkillPower(pet.Skills);
        }
    }

    static Pet AddExp(Pet pet, int exp)
    {
        pet = pet with { Exp = pet.Exp + exp };
        while (pet.Class < pet.Row.MaxRank && GetRankRow(pet) is { } rank && pet.Exp >= rank.UpNeedExp)
            pet = pet with { Class = pet.Class + 1, Exp = pet.Exp - rank.UpNeedExp };
        return pet.Class < pet.Row.MaxRank ? pet : pet with { Exp = 0 };
    }

    /// <summary>Makes another pet the active one.</summary>
    void Answer(Hero hero, C1603_tagCPetStateChange request)
    {
        var all = Packs.GetPack(hero, PackType.PetPack);
        if (request.State != 1 || !all.TryGetValue((int)request.PetID, out var chosen) || Pet.Read(chosen) is var next
            && (next.IsActive || next.Class < next.Row.UseNeedRank)) return;
        foreach (var (slot, stack) in all.OrderBy(one => one.Value == chosen).ToArray())
        {
            var pet = Pet.Read(stack);
            if (stack != chosen && !pet.IsActive) continue;
            stack.Data = (pet with { IsActive = stack == chosen }).Text;
            Packs.SendSlot(hero, PackType.PetPack, slot);
        }
        ShowToPlayers(hero, [.. World.HeroesOn(Place.Of(hero))]);
        World.Get<HeroHealth>().SendAttributes(hero);
    }

    /// <summary>The client shows its own hero's pet by itself. This shows it to the others, and theirs to him.</summary>
    public override void OnMapEntered(Hero hero)
    {
        activePets.Remove(hero.ID);
        var others = World.HeroesOn(Place.Of(hero)).Where(one => one != hero).ToArray();
        ShowToPlayers(hero, others);
        foreach (var other in others) if (activePets.TryGetValue(other.ID, out var pet)) Show(hero, pet);
    }

    void ShowToPlayers(Hero hero, Hero[] viewers)
    {
        if (GetActivePet(hero) is null) return;
        float attackShare = GetAttack(hero) / Math.Max(1f, World.Get<HeroHealth>().GetAttributes(hero)[HeroAttributes.Attack]);
        var pet = activePets[hero.ID] = new(hero.ID * IdFactor + 1, hero, DamageFactor + attackShare, SecondsPerAttack);
        foreach (var one in viewers) Show(one, pet);
    }

    static void Show(Hero viewer, Companion pet)
    {
        if (GetActivePet(pet.Master) is { } activePet)
            viewer.Send(new H0435_tagPetAppear
            {
                PetID = pet.ID, NPCID = (uint)activePet.Kind, PlayerID = pet.Master.ID, PosX = pet.Position.CellX, PosY = pet.Position.CellY,
            });
    }

    /// <summary>Object id of the pet that accompanies the hero, or null.</summary>
    internal uint? GetObjectId(Hero hero) => activePets.GetValueOrDefault(hero.ID)?.ID;

    public override void OnDisconnected(Hero hero) => activePets.Remove(hero.ID);

    public override void OnUpdate(double seconds)
    {
        foreach (var pet in activePets.Values) if (pet.Master.IsInWorld) pet.Update(World, (float)seconds, Clocks.ExactReal);
    }
}
