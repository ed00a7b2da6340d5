using System.Text.Json.Nodes;

namespace PracticeWorld;

/// <summary>Names under which older worlds saved what features keep, by the names of today.</summary>
static class SavedNames
{
    /// <summary>Gives the entries of a loaded file their names of today. The old names disappear from the file when it is saved.</summary>
    internal static void Update(JsonObject features)
    {
        Features.Wallet.AddOldWallet(features);
        Rename(features);
        if (features["SavedState.DayStarts"] is JsonObject days && days["Begun"] is JsonObject begun) Rename(begun);
    }

    /// <summary>
    /// If a part exists under several names, the latest one continues the others, so the others are removed. Unreadable text of a part gets the
    /// part's new name, too, because the next version may be able to read it.
    /// </summary>
    static void Rename(JsonObject entries)
    {
        string[] unread = [.. entries.Select(static entry => entry.Key).Where(static name => name.Contains(SavedState.Unread))];
        foreach (string today in Older.Keys.Except(Older.Values))
            foreach (string older in GetOlderNames(today))
            {
                Move(entries, older, today);
                foreach (string name in unread.Where(name => name.StartsWith(older + SavedState.Unread, StringComparison.Ordinal)))
                    if (today + name[older.Length..] is var free && !entries.ContainsKey(free)) Move(entries, name, free);
            }
    }

    static void Move(JsonObject entries, string from, string to)
    {
        if (entries[from] is not { } entry) return;
        entries.Remove(from);
        entries[to] ??= entry;
    }

    /// <summary>All earlier names of a saved part, the latest first. A part can be renamed several times.</summary>
    internal static IEnumerable<string> GetOlderNames(string name)
    {
        while (Older.TryGetValue(name, out name!)) yield return name;
    }

    /// <summary>Each name with the one before it. A part that is renamed again gets one more line and keeps the first one.</summary>
    internal static readonly Dictionary<string, string> Older = new()
    {
        ["Achievements.HeardBells"] = "Deeds.Heard",
        ["Achievements.HeroData"] = "Deeds.Owned",
        ["ActivityPlaces.HeroData"] = "LooksAround.Kept",
        ["Alchemy.HeroData"] = "Kettle.Owned",
        ["Auctions.DailySale"] = "Auctions.Luck",
        ["Auctions.Listings"] = "Auctions.Shelf",
        ["Auctions.NpcOffers"] = "Auctions.Market",
        ["Auctions.TransactionHistory"] = "Auctions.Books",
        ["Auctions.WatchedItems"] = "Auctions.Watched",
        ["BossAssist.DailyHonour"] = "Helping.Thanked",
        ["BossAssist.DailyPoints"] = "BossAssist.DailyHonour",
        ["BossAssist.HelpRequests"] = "Helping.Board",
        ["BossAssist.HelperData"] = "Helping.Helper",
        ["BossFamiliarity.Defeats"] = "Wary.Falls",
        ["BossFirstKills.FirstKills"] = "FirstFalls.Book",
        ["BossFirstKills.KillRewards"] = "FirstFalls.Trophies",
        ["BossHome.DailyKills"] = "BeastsInn.Day",
        ["BossReborn.HeroProgress"] = "Feast.Share",
        ["BossReborn.WorldProgress"] = "Feast.Table",
        ["Ceremony.CeremonyStates"] = "Ceremony.Stands",
        ["Ceremony.HeroProgressByCeremony"] = "Ceremony.Visits",
        ["Chat.ChatHistory"] = "Talks.Book",
        ["Chat.ChosenBubble"] = "Talks.Voice",
        ["Chat.UnlockedBubbles"] = "Talks.Won",
        ["CompanionTreats.EatenCounts"] = "Treats.Eaten",
        ["Composing.HeroData"] = "Composing.Owned",
        ["Coupons.HeroData"] = "Coupons.Owned",
        ["CrossServerArena.DailyRecord"] = "Duels.Day",
        ["CrossServerArena.SeasonRecord"] = "Duels.Record",
        ["CrossServerArena.SeasonResults"] = "Duels.Memories",
        ["CrossServerBosses.DailyKills"] = "TwoRivers.Day",
        ["CrossServerBosses.HourlyMonsters"] = "TwoRivers.Shift",
        ["CustomScenes.DailyRewards"] = "OwnRooms.Paid",
        ["DailyQuests.DailyProgress"] = "Days.Today",
        ["DailyQuests.UnclaimedGifts"] = "Days.Waiting",
        ["DemonJar.DoubleSetting"] = "Jars.Wish",
        ["DiceGame.DailyRethrows"] = "GoatsDice.Today",
        ["DiceGame.DiceOnTable"] = "GoatsDice.Table",
        ["DivineBeasts.DailyCounts"] = "DivineBeasts.Day",
        ["DivineBeasts.HeroData"] = "DivineBeasts.Owned",
        ["Downloads.DownloadReward"] = "Downloads.Thanks",
        ["DungeonAssist.LastHelpers"] = "Companions.Helped",
        ["Dungeons.BestTimes"] = "Dungeons.Times",
        ["Dungeons.DailyVisits"] = "Dungeons.Visits",
        ["Dungeons.IceVeinProgress"] = "Dungeons.Vein",
        ["Dungeons.LastHeals"] = "Dungeons.Healed",
        ["Dungeons.ReturnPosition"] = "Dungeons.WayBack",
        ["ElderGodArea.VisitNoise"] = "LongNap.Stay",
        ["Elixirs.HeroData"] = "Elixirs.Owned",
        ["EquipDecompose.HeroData"] = "Breaking.Owned",
        ["EquipStars.HeroData"] = "Stars.Owned",
        ["EquipStrengthening.HeroData"] = "Strengthening.Owned",
        ["EquipSuits.HeroData"] = "Sets.Owned",
        ["EquipTraining.HeroData"] = "Training.Owned",
        ["Experience.HeroExp"] = "Learning.Learned",
        ["ExpertSkills.HeroData"] = "Forms.Owned",
        ["FairyLeague.LeagueData"] = "League.Book",
        ["Fashion.HeroData"] = "Wardrobe.Owned",
        ["FashionPatternGifts.HeroData"] = "Tailors.Earned",
        ["FestivalParty.HeroData"] = "Feasts.Guest",
        ["FestivalRedPackets.LastPacket"] = "FeastLetters.Evenings",
        ["FestivalRedPackets.LastReset"] = "FeastLetters.Renewed",
        ["Fireworks.HeroData"] = "Fireworks.Owned",
        ["FirstRecharge.HeroData"] = "FirstGifts.Owned",
        ["FlashRushToBuy.Appointments"] = "Rush.Booked",
        ["FlashRushToBuy.SoldCounts"] = "Rush.Sold",
        ["Friends.Contacts"] = "Friends.Known",
        ["Functions.TakenGifts"] = "Functions.Gifts",
        ["GatherSouls.HeroData"] = "Souls.Owned",
        ["Gems.HeroData"] = "Gems.Owned",
        ["GiftPackages.DailyPurchases"] = "Parcels.Day",
        ["GiftPackages.PedlarPurchases"] = "Parcels.Visit",
        ["GodWeapons.HeroData"] = "OldTools.Owned",
        ["GroupBossFight.LastKills"] = "GreatHunt.Chronicle",
        ["Guides.FinishedGuides"] = "Guides.Seen",
        ["GuildFeast.FeastAttendance"] = "LongTable.Suppers",
        ["GuildTasks.GuildRound"] = "Errands.Board",
        ["Guilds.AllGuilds"] = "Guilds.Register",
        ["Guilds.LearnedArts"] = "Guilds.Learned",
        ["Guilds.TaskCounts"] = "Guilds.Work",
        ["HazyRegion.DailyVisit"] = "Mist.Opening",
        ["HazyRegion.StoryProgress"] = "Mist.Told",
        ["HeavenBattle.BattleDay"] = "Banks.Evening",
        ["HeavenBattle.DailyScore"] = "Banks.Day",
        ["HeavenBattle.SideCounts"] = "Banks.Loyalty",
        ["HeroHealth.FreeRevivals"] = "Life.Free",
        ["HeroHealth.HealthData"] = "Life.Body",
        ["Investments.HeroData"] = "Plans.Owned",
        ["ItemBuffs.RemainingBuffs"] = "Blessings.Rest",
        ["JumpsAndLines.ChosenLine"] = "Journeys.OnLine",
        ["KingTreasures.HeroData"] = "KingTreasures.Owned",
        ["LetterTasks.LetterRound"] = "Letters.Post",
        ["LuckyTreasure.DailyDraw"] = "LaosNet.Day",
        ["LuckyTreasure.HeroLuck"] = "LaosNet.Fisher",
        ["LuckyTreasure.Winners"] = "LaosNet.Board",
        ["Mail.Mailbox"] = "Post.Box",
        ["MilestoneCampaign.HeroData"] = "Steps.Owned",
        ["Mounts.HeroData"] = "Rides.Owned",
        ["MultiRecharge.DailyPurchases"] = "Prizes.Day",
        ["MultipleRealmPoint.HeroData"] = "ClearHeads.Head",
        ["OfflineRewards.OfflineTime"] = "Away.Time",
        ["Orders.DailyPurchases"] = "Orders.Day",
        ["Orders.PendingOrders"] = "Orders.Book",
        ["Orders.PurchaseTotals"] = "Orders.Ever",
        ["Packs.DailyUses"] = "Packs.Used",
        ["Packs.HeroData"] = "Packs.Owned",
        ["PassiveSkills.EquippedSkills"] = "Habits.Laid",
        ["Prayer.DailyPrayers"] = "Wishes.Today",
        ["Prayer.HeroData"] = "Wishes.Kept",
        ["Prologue.PrologueProgress"] = "Prologue.Way",
        ["PushSettings.HeroData"] = "QuietHours.Owned",
        ["Quests.HeroQuests"] = "Quests.Told",
        ["RankRaces.FinalRankings"] = "Races.Book",
        ["RankRaces.HeroData"] = "Races.Owned",
        ["Realms.HeroData"] = "Realms.Owned",
        ["RedPackets.AllPackets"] = "RedLetters.Drawer",
        ["RedPackets.DailyCounts"] = "RedLetters.Today",
        ["RedPackets.NpcPackets"] = "RedLetters.Givers",
        ["RedPackets.Sums"] = "RedLetters.Sums",
        ["RedPackets.Weeks"] = "RedLetters.Weeks",
        ["Refunds.HeroData"] = "Refunds.Owned",
        ["ReikiRoots.HeroData"] = "Roots.Owned",
        ["ResourcesBack.HeroData"] = "SecondHelpings.Kept",
        ["ReturnScrolls.LastBell"] = "WayHome.Bell",
        ["RewardClaims.AllClaims"] = "Claims.Ever",
        ["RewardClaims.DailyClaims"] = "Claims.Day",
        ["RuneTower.HeroData"] = "Words.Owned",
        ["Runes.HeroData"] = "Runes.Owned",
        ["Runes.ReadLetters"] = "Runes.Read",
        ["SablecrestBosses.PaidBosses"] = "FiveDoors.Passes",
        ["SavedState.DayStarts"] = "Memory.Days",
        ["ServerLists.LastPlayed"] = "ServerLists.Played",
        ["SevenDayGifts.HeroData"] = "Welcome.Kept",
        ["Shop.BargainStarts"] = "Shop.Bargains",
        ["Shop.DailyRefreshes"] = "Shop.Asked",
        ["Shop.MysticalOffers"] = "Shop.Tray",
        ["Shop.Purchases"] = "Shop.Basket",
        ["SignIn.HeroData"] = "Mornings.Kept",
        ["SimulatedPlayers.GreetedHero"] = "Neighbours.Met",
        ["Skills.SkillBar"] = "Skills.Bar",
        ["Skills.SkillLevels"] = "Skills.Raised",
        ["Skills.UnlockedCrests"] = "Skills.Woken",
        ["SkyTower.FirstClears"] = "SkyTower.FirstOnes",
        ["SkyTower.HighestFloor"] = "SkyTower.Climbed",
        ["Talents.TalentLevels"] = "Talents.Learned",
        ["TaskDays.ProgressByCampaign"] = "TaskDays.Shares",
        ["Teams.AllTeams"] = "Teams.Book",
        ["Teams.JoinSettings"] = "Teams.Doors",
        ["Titles.HeroData"] = "Titles.Owned",
        ["Travellers.Conversations"] = "Travellers.Met",
        ["Travellers.DailyInvitation"] = "Travellers.Asked",
        ["TreasureHunts.HeroData"] = "TreasureHunts.Hunter",
        ["Treasures.HeroData"] = "Treasures.Owned",
        ["Vip.HeroData"] = "Honour.Owned",
        ["VirtualPacks.HeroData"] = "VirtualPacks.Owned",
        ["Wallet.HeroData"] = "Purse.Owned",
        ["WheelOfFortune.DailyTurns"] = "MillWheel.Day",
        ["WishingPool.HeroWishes"] = "WishingWell.Hopes",
        ["WorldBosses.BossHistory"] = "GreatBeasts.Chronicle",
        ["WorldBosses.DailyKills"] = "GreatBeasts.Day",
        ["WorldBosses.HeroData"] = "GreatBeasts.Hunter",
    };
}
