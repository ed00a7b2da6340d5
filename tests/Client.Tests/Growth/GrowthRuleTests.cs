using PracticeWorld;
using PracticeWorld.Features;
using Vexal.UI;
using Bags = PracticeWorld.Features.Packs;

namespace Client.Tests.Growth;

/// <summary>The server's rules for a hero's growth: mounts, pets, wings, treasures, realm and alchemy.</summary>
public class GrowthRuleTests
{
    static byte PutItem(TestWorld world, int item, int count = 1, string data = "")
    {
        world.Do(() => world.Get<Bags>().TryAdd(world.Hero, item, count, template: data == "" ? null : new() { Item = item, Data = data }));
        return (byte)Bags.GetPack(world.Hero, PackType.Item).Last(one => one.Value.Item == item).Key;
    }

    static int CountInBag(TestWorld world, int item) => Bags.Count(world.Hero, item);
    static uint Diamonds(TestWorld world) => Wallet.GetAmount(world.Hero, Money.Diamonds);

    static void Wear(TestWorld world, int item, Hero? hero = null) => world.Do(() =>
        Bags.GetPack(hero ?? world.Hero, PackType.Equip)[Bags.GetEquipSlot(ServerTables<ItemConfig>.Get(item)!)] = new() { Item = item });

    static (int Treasures, int FormsToUnlock) CountTreasuresAndFormsToUnlock(TestWorld world, Hero hero) =>
        (new[] { PracticeWorld.Features.Treasures.Gourd, PracticeWorld.Features.Treasures.Lid }
            .Count(treasure => PracticeWorld.Features.Treasures.Has(hero, treasure)),
        ServerTables<TreasureSkillConfig>.All.Count(form =>
        {
            world.Ask(new CA516_tagCMSelectSkillElement { SkillTypeID = (uint)form.id }, hero);
            return world.Last<HA309_tagMCSkillElementInfo>() is not null;
        }));

    [Fact]
    public void Mounts_and_pets_follow_their_limits() => Trial.RunAll(
        new("he rides what he has called, and calls it once", 30, static world =>
        {
            const int shed = 7, key = 6003;
            int? SwitchMount(byte skin)
            {
                world.Ask(new CA502_tagPlayerChooseHorse { ChooseType = 2, LVID = skin });
                return PracticeWorld.Features.Mounts.GetCurrentMount(world.Hero)?.HorseID;
            }
            int? before = SwitchMount(shed);
            PutItem(world, key, 2);
            for (int i = 0; i < 2; i++) world.Ask(new CA501_tagPlayerActivateHorse { HorseID = shed });
            return (before == SwitchMount(shed), SwitchMount(shed), CountInBag(world, key));
        }, (false, (int?)7, 1)),
        new("he hears at once how much health another mount gives him", 130, static world =>
        {
            uint before = world.Get<HeroHealth>().MaxHealth(world.Hero);
            world.Ask(new CA502_tagPlayerChooseHorse { ChooseType = 2, LVID = 2 });
            uint told = world.Sent.OfType<HA709_tagObjInfoListRefresh>().SelectMany(static one => one.RefreshType)
                .LastOrDefault(static one => one.RefreshType == (byte)PlayerDataType.MaxHP).Value;
            return (told != before, (long)told - world.Get<HeroHealth>().MaxHealth(world.Hero));
        }, (true, 0L)),
        new("no mount, pet or meal that he chooses changes his fighting power", 130, static world =>
        {
            // Talents raise what the others have raised before.
            for (int i = 0; i < 5; i++)
                foreach (var talent in ServerTables<TalentConfig>.All) world.Ask(new C0304_tagCAddSkillPoint { SkillID = (ushort)talent.skillId });
            var powers = new HashSet<uint>();
            void Choose(Action choice)
            {
                world.Do(choice);
                powers.Add(world.Get<HeroHealth>().GetAttributes(world.Hero).Power);
            }
            foreach (var mount in ServerTables<HorseSkinPlusConfig>.All)
                Choose(() => world.World.Handle(world.Hero, new CA502_tagPlayerChooseHorse { ChooseType = 2, LVID = (byte)mount.ID }));
            foreach (int pet in Bags.GetPack(world.Hero, PackType.PetPack).Keys)
                Choose(() => world.World.Handle(world.Hero, new C1603_tagCPetStateChange { PetID = (uint)pet, State = 1 }));
            foreach (var meal in ServerTables<ItemConfig>.All.Where(static row => row.Effect1 == UsableItems.BuffEffect))
                Choose(() => world.Get<ItemBuffs>().TryAddBuff(world.Hero, meal.AddSkill1));
            return powers.Count;
        }, 1),
        new("apples that lack are bought when he says so, and no others", 60, static world =>
        {
            const int apple = 3531;
            world.Do(() => world.Get<Wallet>().Add(world.Hero, Money.Diamonds, 1000));
            PutItem(world, apple, 3);
            world.Ask(new CA527_tagCMHorseUp { UseItemCnt = 4 });
            int kept = CountInBag(world, apple);
            uint before = Diamonds(world);
            world.Ask(new CA527_tagCMHorseUp { UseItemCnt = 4, IsAutoBuy = 1 });
            return (kept, CountInBag(world, apple), before - Diamonds(world));
        }, (3, 0, 1u)),
        new("each pet hatches once", 30, static world =>
        {
            const int wick = 84004, lantern = 6006;
            PutItem(world, lantern, 2);
            for (int i = 0; i < 2; i++) world.Ask(new CA702_tagCMActivatePet { PetNPCID = wick });
            return (Bags.GetPack(world.Hero, PackType.PetPack).Values.Count(static one => one.Item == wick), CountInBag(world, lantern));
        }, (1, 1)),
        new("a treasure's skill raises both attributes that its text names", 130, static world =>
        {
            const int guestBook = 302;
            HeroAttributes GetAttributes() => world.Get<HeroHealth>().GetAttributes(world.Hero);
            var before = GetAttributes();
            world.Do(() => world.Get<PracticeWorld.Features.Treasures>().AddTreasure(world.Hero, guestBook));
            var after = GetAttributes();
            return (after[HeroAttributes.Health] > before[HeroAttributes.Health], after[HeroAttributes.Attack] > before[HeroAttributes.Attack]);
        }, (true, true)),
        new("ten treats of a kind are enough", 30, static world =>
        {
            int treat = ServerTables<ItemConfig>.All.First(static row => row.Type == 22 && row.UseLV <= 30
                && ServerTables<AttrFruitConfig>.Get(row.ID) is { basicUseLimit: 10 }).ID;
            world.Hero.Saved<CompanionTreats.EatenCounts>().Counts.Clear();
            world.Ask(new CA323_tagCMUseItems { ItemIndex = PutItem(world, treat, 12), UseCnt = 12 });
            return CountInBag(world, treat);
        }, 2));

    [Fact]
    public void Wings_and_treasures_follow_their_limits() => Trial.RunAll(
        new("wings that are full eat nothing, and older ones bring what they have eaten", 60, static world =>
        {
            const int wings = 1822, older = 1821, feather = 3807, full = 700;
            string data = "";
            int FeedWings(int eaten, params byte[] food)
            {
                world.Do(() => Bags.GetPack(world.Hero, PackType.Equip)[0] = new() { Item = wings, Data = $"{{'42':[{eaten}]}}" });
                world.Ask(new CA32E_tagCMWingUp { WingIndexList = food });
                data = Bags.GetPack(world.Hero, PackType.Equip)[0].Data;
                return ConfigParse.Analysis(data)![42][0];
            }
            FeedWings(full, PutItem(world, feather, 5));
            return (CountInBag(world, feather), FeedWings(0, PutItem(world, older, data: "{'42':[400]}")) >= 475);
        }, (5, true)),
        new("what gives more to better wings counts so when older ones have eaten it", 60, static world =>
        {
            // Ten materials gave 200 to the old wings and give 300 to the new ones. The old wings themselves give 75 to 100.
            byte older = PutItem(world, 1821, data: "{'27':[6044],'29':[10],'42':[200]}");
            world.Do(() => Bags.GetPack(world.Hero, PackType.Equip)[0] = new() { Item = 1822 });
            world.Ask(new CA32E_tagCMWingUp { WingIndexList = [older] });
            return ConfigParse.Analysis(Bags.GetPack(world.Hero, PackType.Equip)[0].Data)![42][0] is >= 375 and <= 400;
        }, true),
        new("a treasure rewards each piece once, and asks for no better one than it says", 62, static world =>
        {
            const int blade = 31, worn = 11301, stone = 3231;
            void ClaimTreasureReward() => world.Ask(new CA504_tagCMPlayerGetReward { RewardType = 6, DataEx = blade });
            int before = CountInBag(world, stone);
            world.Do(() => Bags.GetPack(world.Hero, PackType.Equip).Clear());
            ClaimTreasureReward();
            int naked = CountInBag(world, stone) - before;
            Wear(world, worn);
            for (int i = 0; i < 2; i++) ClaimTreasureReward();
            return (naked, CountInBag(world, stone) - before);
        }, (0, 5)),
        new("whoever wears what treasures advise owns them all", 170, static world =>
        {
            foreach (var hero in new[] { world.Hero, world.Add("Ben", 170, job: 2) })
                foreach (var asked in ServerTables<TreasureFindHostConfig>.All)
                {
                    foreach (var item in RecordReading.Parse(asked.AdviceIds)[$"{hero.Job}"]!) Wear(world, (int)item, hero);
                    world.Ask(new CA504_tagCMPlayerGetReward { RewardType = 6, DataEx = (uint)asked.ID }, hero);
                    world.Ask(new CA50E_tagCMOpenMagicWeapon { MWID = (uint)asked.MagicWeaponID }, hero);
                }
            return string.Join(' ', ServerTables<TreasureFindHostConfig>.All.Select(static row => row.MagicWeaponID).Distinct()
                .Where(treasure => world.World.Accounts.Heroes.Any(hero => !PracticeWorld.Features.Treasures.Has(hero, treasure))));
        }, ""),
        new("a hero who starts at level 130 has the treasures of the story, and nothing left to unlock among his skills", 130,
            static world => CountTreasuresAndFormsToUnlock(world, world.Hero), (2, 0)),
        new("so has one whom an earlier version has created, but not a hero who has done their quests himself", 130, static world =>
        {
            foreach (var (name, startLevel) in ((string, ushort)[])[("Ben", 130), ("Cat", 1), ("Dan", 46)])
                world.Do(() =>
                {
                    var hero = world.World.Accounts.GetOrCreate(name).Hero =
                        new() { ID = world.World.Accounts.NewID(), Name = name, Job = 1, Level = 130, StartLevel = startLevel, MapID = 10010 };
                    PracticeWorld.Features.Quests.GetQuests(hero).Done.UnionWith(PracticeWorld.Story.QuestCatalog.Main);
                });
            world.Restart();
            (int Treasures, int FormsToUnlock) Count(string name) => CountTreasuresAndFormsToUnlock(world, world.World.Accounts.Find(name)!.Hero!);
            return (Count("Ben"), Count("Cat").Treasures, Count("Dan").Treasures);
        }, ((2, 0), 0, 0)),
        new("a lodger opens when it is his turn", 90, static world =>
        {
            const int ninthCup = 201, bottledNoon = 11;
            int early = PracticeWorld.Features.Treasures.GetNextBoss(world.Hero, bottledNoon);
            world.Do(() => world.Get<PracticeWorld.Features.Treasures>().AddTreasure(world.Hero, ninthCup));
            return (early, PracticeWorld.Features.Treasures.GetNextBoss(world.Hero, bottledNoon) > 0);
        }, (0, true)));

    [Fact]
    public void Realms_and_reiki_roots_follow_their_limits() => Trial.RunAll(
        new("a realm asks for its gear", 50, static world =>
        {
            int TryRaiseRealm()
            {
                world.Ask(new CA523_tagCMRealmLVUp());
                return PracticeWorld.Features.Realms.GetRealm(world.Hero);
            }
            world.Do(() => { world.Get<Realms>().SetRealm(world.Hero, 5); Bags.GetPack(world.Hero, PackType.Equip).Clear(); });
            int naked = TryRaiseRealm();
            for (int piece = 11401; piece <= 11408; piece++) Wear(world, piece);
            return (naked, TryRaiseRealm());
        }, (5, 6)),
        new("set pieces that the next realm asks for drop until he wears them", 120, static world =>
        {
            const int first = 11721, last = 11728;
            int[] RollSetPieces() => [.. Enumerable.Range(0, 300).SelectMany(_ => Loot.Roll(world.Hero, 2, 0, world.Hero.MapID))
                .Where(static one => ServerTables<ItemConfig>.Get(one.Item) is { SuiteiD: > 0 }).Select(static one => one.Item).Distinct()];
            for (int piece = first; piece < last; piece++) Wear(world, piece);
            int[] before = RollSetPieces();
            Wear(world, last);
            return (before is [last], RollSetPieces().Contains(last));
        }, (true, false)),
        new("each guardian is a fight of its own", 110, static world =>
        {
            world.Do(() =>
            {
                var realms = world.Get<Realms>();
                realms.SetRealm(world.Hero, 6);
                realms.OnBossDefeated(world.Hero);
                realms.SetRealm(world.Hero, 9);
            });
            return PracticeWorld.Features.Realms.GetBoss(world.Hero);
        }, 8022),
        new("a pool is emptied once", 50, static world =>
        {
            world.Do(() => world.Get<Realms>().SetRealm(world.Hero, 5));
            world.Wait(600);
            bool TryTakeExperience() { world.Ask(new CA521_tagCMTakeOutRealmExp()); return world.Last<HA327_tagMCRealmExpInfo>() is not null; }
            return (TryTakeExperience(), TryTakeExperience());
        }, (true, false)),
        new("nobody gives more points than he has, and taking them back has its price", 120, static world =>
        {
            const int hourglass = 8011, first = 201;
            bool TryAddPoints(uint points)
            {
                world.Ask(new CB206_tagCMAddPoint { PointAttrIDList = [first], PointValueList = [points] });
                return world.Last<HB107_tagMCRolePointInfo>() is not null;
            }
            bool TryResetPoints() { world.Ask(new CB207_tagCMResetAttrPoint()); return world.Last<HB107_tagMCRolePointInfo>() is not null; }
            world.Do(() => world.Get<ReikiRoots>().OnLogin(world.Hero));
            uint free = world.Sent.OfType<H0418_tagObjInfoRefresh>().Last(static one => one.RefreshType == (byte)PlayerDataType.FreePoint).Value;
            var given = (TryAddPoints(free + 1), TryAddPoints(free), TryResetPoints());
            PutItem(world, hourglass);
            return (given, TryResetPoints(), CountInBag(world, hourglass));
        }, ((false, true, false), true, 0)));

    [Fact]
    public void Alchemy_stoves_follow_their_limits() => Trial.RunAll(
        new("one brew at a time, each batch in its own", 100, static world =>
        {
            const int breath = 8101, pepper = 8102, takes = 300;
            bool TrySendRequest(int recipe, AlchemyModel.StoveRequest wish, int batches = 1)
            {
                world.Ask(new CA576_tagCMPlayerRefine { AlchemyID = (uint)recipe, AlchemyTimes = (ushort)batches, DoType = (byte)wish });
                return world.Last<HA3BF_tagMCPlayerStoveMsg>() is not null;
            }
            foreach (int thing in (int[])[8301, 8302, 8203, 8202, 8207]) PutItem(world, thing, 20);
            foreach (int recipe in (int[])[breath, pepper]) TrySendRequest(recipe, AlchemyModel.StoveRequest.Learn);
            var begun = (TrySendRequest(breath, AlchemyModel.StoveRequest.Start, 2), TrySendRequest(pepper, AlchemyModel.StoveRequest.Start));
            bool TryTakeBrewAfter(double seconds) { world.Wait(seconds); return TrySendRequest(breath, AlchemyModel.StoveRequest.Take); }
            return (begun, TryTakeBrewAfter(takes), TryTakeBrewAfter(takes));
        }, ((true, false), false, true)),
        new("a recipe waits for the stove, a spoon for the last elixir", 120, static world =>
        {
            const int oldOak = 8107, scroll = 8307, breath = 8101, spoon = 8021;
            PutItem(world, scroll);
            PutItem(world, spoon);
            world.Ask(new CA576_tagCMPlayerRefine { AlchemyID = oldOak });
            world.Ask(new CA317_tagCMAddFruitUseLimit { ItemID = breath });
            return (CountInBag(world, scroll), CountInBag(world, spoon));
        }, (1, 1)));
}
