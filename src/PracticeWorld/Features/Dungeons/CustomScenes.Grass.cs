namespace PracticeWorld.Features;

// Meadows that a hero has for himself. In the hazy region each plant gives its item from the tables, and the number of plants per visit is
// limited.
sealed partial class CustomScenes
{
    /// <summary>Minimum seconds per plant. Faster requests are ignored.</summary>
    const double MinSecondsPerPlant = 1;
    const int OptionalItemOdds = 3;

    void Gather(Hero hero, Scene scene, int kind)
    {
        if (Clocks.ExactReal - scene.Began < MinSecondsPerPlant * (scene.Gathered.Count + 1)) return;
        if (scene.Incident == 0)
        {
            if (!herbNpcs.Contains(kind) || !scene.Gathered.Add(kind)) return;
            if (hero.SavedToday<DailyRewards>().Herbs.Add(kind) && Loot.Roll(hero, 2, 0, hero.MapID).FirstOrDefault() is { Item: > 0 } gift)
                GiveItem(hero, kind, gift.Item, gift.Count);
            SendGathered(hero, scene);
            return;
        }
        int maxPlants = GetMaxPlants(scene.Map, scene.Line);
        if (maxPlants > 0 && scene.Gathered.Count >= maxPlants) { Notices.Send(hero, "Mist_Enough"); return; }
        if (!GetNpcs(scene).Contains(kind) || !scene.Gathered.Add(kind)) return;
        HazyRegion.BeginMeadow(hero, scene.Incident);
        scene.ReceivedItems.AddRange(GivePlantItem(hero, scene.Map, scene.Line, kind));
        SendGathered(hero, scene);
        if (scene.Gathered.Count == (maxPlants > 0 ? maxPlants : GetNpcs(scene).Length)) End(hero, scene);
    }

    /// <summary>How many plants a hero can gather there; 0 for no limit.</summary>
    internal static int GetMaxPlants(int map, int line) => ServerTables<DungeonHintConfig>.All
        .FirstOrDefault(row => row.dataMapId == map && row.LineId == line)?.targetValue1.FirstOrDefault() ?? 0;

    /// <summary>Gives the hero the item of this plant. The item depends on the plant, its number on the dungeon's row.</summary>
    /// <returns>The items that the hero received.</returns>
    internal Gift[] GivePlantItem(Hero hero, int map, int line, int plant)
    {
        var itemByPlant = ConfigParse.GetDic<int, int>(ServerTables<FuncConfigConfig>.Get("HazyGrassNpcMapItem")?.Numerical1);
        if (itemByPlant?.GetValueOrDefault(plant) is not (> 0 and var item)) return [];
        var row = Dungeons.FindConfig(map, line)!;
        string? count = row.RewardCountDescriptions.ElementAtOrDefault(Array.IndexOf(row.Rewards, item));
        return GiveItem(hero, plant, item, Numbers.TryRead(count, out int fixedCount) ? fixedCount : Chance.Int(0, OptionalItemOdds) == 0 ? 1 : 0);
    }

    Gift[] GiveItem(Hero hero, int plant, int item, int count)
    {
        if (count == 0) return [];
        World.Get<Mail>().GiveOrMail(hero, item, count);
        hero.Send(new HA718_tagMCCollectAwardItemInfo
        {
            CollectNPCID = (uint)plant, AwardItemList = [new() { ItemID = (uint)item, Count = (byte)count }],
        });
        return [new(item, count)];
    }

    static void SendGathered(Hero hero, Scene scene) => hero.Send(new HA326_tagMCNPCIDCollectionCntInfo
    {
        NPCCollCntList = [.. GetNpcs(scene).Select(kind => new HA326_tagMCNPCIDCollectionCntInfo.tagNPCCollCnt
        {
            NPCID = (uint)kind, CollectionCnt = (byte)(scene.Gathered.Contains(kind) ? 1 : 0),
        })],
    });
}
