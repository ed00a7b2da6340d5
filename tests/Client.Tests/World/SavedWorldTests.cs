using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using PracticeWorld;
using PracticeWorld.Features;
using Server = PracticeWorld.Features.Packs;

namespace Client.Tests.World;

/// <summary>Saved worlds of earlier versions open with all their data.</summary>
public class SavedWorldTests
{
    /// <summary>Names of enum members in the old world, with their names of today.</summary>
    static readonly Dictionary<string, string> renamedMembers = new() { ["KettleMarks"] = "AlchemyMarks" };

    static string CopyOldWorld()
    {
        Directory.CreateDirectory(StoreRoots.Persistent);
        var path = Path.Combine(StoreRoots.Persistent, $"{Guid.NewGuid():N}.json");
        File.Copy(Path.Combine(AppContext.BaseDirectory, "World", "WorldBeforeRenames.json"), path);
        return path;
    }

    [Fact]
    public void A_world_saved_under_older_class_names_loses_nothing()
    {
        var accounts = new Accounts(CopyOldWorld());
        Assert.Equal([30, 120], accounts.Heroes.Select(static hero => (int)hero.Level));
        Faults.AssertNone(accounts.Heroes.Cast<SavedState>().Append(accounts.World).SelectMany(MissingValues));
    }

    [Fact]
    public void A_hero_gets_the_same_messages_at_login_after_a_restart()
    {
        using var world = new TestWorld(level: 120);
        // The first login gives a new hero some things.
        GetLoginMessages(world);
        var before = GetLoginMessages(world);
        world.Restart();
        Assert.Equal([], before.Except(GetLoginMessages(world)));
    }

    /// <summary>The file is missing, empty or damaged. The world continues from what was read at the last start, and the player is told.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("{ \"Accounts\": [ { \"Name\":")]
    [InlineData("\0\0\0\0\0\0\0\0")]
    [InlineData("""{ "NextID": 10002 }""")]
    public void A_damaged_world_continues_from_its_copy(string? text)
    {
        var path = Path.Combine(StoreRoots.Persistent, $"{Guid.NewGuid():N}.json");
        for (int day = 1; day <= 3; day++)
        {
            var accounts = new Accounts(path);
            var hero = accounts.GetOrCreate("Ann").Hero ??= new();
            for (int hour = 1; hour <= 2; hour++)
            {
                hero.Level = (ushort)(day * 10 + hour);
                accounts.Save();
            }
            Assert.Null(accounts.LossMessage);
        }
        // Twice, because the copy must still be there after the world was restored from it.
        for (int i = 0; i < 2; i++)
        {
            if (text is null) File.Delete(path); else File.WriteAllText(path, text);
            var restored = new Accounts(path);
            Assert.Equal(22, restored.Heroes.Single().Level);
            Assert.NotNull(restored.LossMessage);
            restored.Save();
        }
        Assert.Null(new Accounts(path).LossMessage);
    }

    static string[] GetLoginMessages(TestWorld world)
    {
        world.Do(() =>
        {
            world.Sent.Clear();
            world.World.ForEachFeature(feature => feature.OnLogin(world.Hero));
        });
        return [.. world.Sent.Select(static record =>
            $"{record.GetType().Name} {JsonSerializer.Serialize(record, record.GetType(), SavedState.Json)}")];
    }

    /// <summary>Reads each saved feature by its current type and lists the values of the file that are missing.</summary>
    static List<string> MissingValues(SavedState state)
    {
        var types = typeof(Feature).Assembly.GetTypes()
            .Where(static type => type is { IsClass: true, IsAbstract: false } && type.GetConstructor(Type.EmptyTypes) is not null)
            .GroupBy(static type => type.DeclaringType is { } outer ? $"{outer.Name}.{type.Name}" : type.Name)
            .ToDictionary(static same => same.Key, static same => same.First());
        var lost = new List<string>();
        foreach (var (name, value) in state.Features.ToArray())
        {
            if (!types.TryGetValue(name, out var type)) { lost.Add($"{name} has no class"); continue; }
            var part = typeof(SavedState).GetMethod(nameof(SavedState.Saved))!.MakeGenericMethod(type).Invoke(state, null);
            if (!Holds(JsonSerializer.SerializeToNode(part, type, SavedState.Json), value))
                lost.Add($"{name} was read as {type} and lost some of its values");
        }
        return lost;
    }

    /// <summary>Newer versions may have added values, but every older one must still be there.</summary>
    static bool Holds(JsonNode? now, JsonNode? before) => (now, before) switch
    {
        (JsonObject today, JsonObject old) => old.All(value => Holds(today[renamedMembers.GetValueOrDefault(value.Key, value.Key)], value.Value)),
        (JsonArray today, JsonArray old) => today.Count == old.Count && today.Zip(old).All(static pair => Holds(pair.First, pair.Second)),
        _ => JsonNode.DeepEquals(now, before),
    };

    /// <summary>The server opens an old world twice. The heroes keep their money, and the file has nothing twice.</summary>
    [Fact]
    public void An_old_world_is_saved_under_the_names_of_today() => Fresh.Run(static () =>
    {
        var path = CopyOldWorld();
        for (int i = 0; i < 2; i++)
        {
            using var world = new PracticeServer(path);
            world.RunAndWait(() =>
            {
                foreach (var hero in world.Accounts.Heroes) world.ForEachFeature(feature => feature.OnLogin(hero));
                var amounts = Enum.GetValues<Money>().Distinct().Select(money => (int)Wallet.GetAmount(world.Accounts.Heroes.Last(), money));
                Assert.Equal([100, 1002, 2021000, 1006, 1014, 1015, 1017, 1018, 1023, 1024, 1025, 1027, 1200, 1029, 1030], amounts);
            });
        }
        var saved = JsonNode.Parse(File.ReadAllText(path))!;
        var features = saved["Accounts"]!.AsArray().Select(static account => account!["Hero"]!["Features"]!).Append(saved["World"]!["Features"]!);
        Assert.Empty(features.SelectMany(static some => some.AsObject()).Select(static one => one.Key).Intersect(SavedNames.Older.Values));
        Assert.DoesNotContain("KettleMarks", File.ReadAllText(path));
    });

    const string OldPurse = """ "Purse.Owned": { "Amounts": { "Copper": 5000, "KettleMarks": 7 } } """;

    /// <summary>For a while purses with the old name of the alchemy marks could not be read, and their heroes began a new one.</summary>
    [Theory]
    [InlineData(OldPurse, 5000, 7)]
    [InlineData(OldPurse + """, "Wallet.HeroData": { "Amounts": { "Copper": 20, "AlchemyMarks": 1 } } """, 5020, 8)]
    // These two purses had been read, and today's continue them.
    [InlineData(""" "Purse.Owned": { "Amounts": { "Copper": 5000 } }, "Wallet.HeroData": { "Amounts": { "Copper": 30 } } """, 30, 0)]
    [InlineData(OldPurse + """, "Wallet.HeroData": { "Amounts": { "Copper": 30, "KettleMarks": 7 } } """, 30, 7)]
    public void An_older_purse_is_found_again_once(string features, uint copper, uint marks)
    {
        var hero = new Hero { Features = JsonNode.Parse($"{{ {features} }}")!.AsObject() };
        for (int i = 0; i < 3; i++)
        {
            Assert.Equal((copper, marks), (Wallet.GetAmount(hero, Money.Copper), Wallet.GetAmount(hero, Money.AlchemyMarks)));
            hero = Restart(hero);
        }
    }

    static class Fourth { internal static class Diary { internal sealed class Sheet { public int Count; } } }

    /// <summary>A part that was renamed twice, in worlds of all its versions. The latest text continues the earlier ones.</summary>
    [Theory]
    [InlineData(""" "Sheet": { "Count": 3 } """, 3)]
    [InlineData(""" "Leaf": { "Count": 3 } """, 3)]
    [InlineData(""" "Notes.Leaf": { "Count": 3 } """, 3)]
    [InlineData(""" "Notes.Page": { "Count": 3 } """, 3)]
    [InlineData(""" "Notes.Leaf": { "Count": 3 }, "Notes.Page": { "Count": 4 } """, 4)]
    [InlineData(""" "Notes.Leaf": { "Count": 3 }, "Notes.Page": { "Count": 4 }, "Diary.Sheet": { "Count": 5 } """, 5)]
    [InlineData(""" "Notes.Page": { "Count": 3 }, "Diary.Sheet": null """, 3)]
    [InlineData(""" "Notes.Leaf.unread": { "Count": 3 }, "Notes.Leaf.unread.unread": { "Count": 4 } """, 4)]
    public void Data_that_was_renamed_twice_is_found(string features, int count) => Fresh.Run(() =>
    {
        SavedNames.Older["Diary.Sheet"] = "Notes.Page";
        SavedNames.Older["Notes.Page"] = "Notes.Leaf";
        var state = JsonSerializer.Deserialize<SavedState>($$"""{ "Features": { {{features}} } }""", SavedState.Json)!;
        Assert.Equal(count, state.Saved<Fourth.Diary.Sheet>().Count);
        Assert.Equal(count, (int)Restart(state).Features["Diary.Sheet"]!["Count"]!);
    });

    /// <summary>A part has one line for each of its renamings. They lead to its class, and no other class can use one of its old names.</summary>
    [Fact]
    public void The_list_of_renamed_data_leads_to_the_classes_of_today()
    {
        var names = SavedNames.Older;
        string[] today = [.. FindSavedTypes().Select(SavedState.GetKey)];
        Assert.Equal(names.Count, names.Values.Distinct().Count());
        Assert.DoesNotContain(names.Keys, name => SavedNames.GetOlderNames(name).Take(names.Count).Contains(name));
        Assert.Empty(names.Keys.Except(names.Values).Except(today));
        Assert.Empty(names.Values.Intersect(today));
    }

    /// <summary>A damaged file has nulls in the hero's bag, his runes and his purse. Only these entries are lost.</summary>
    [Fact]
    public void A_null_in_a_bag_or_purse_is_left_out()
    {
        using var world = new TestWorld();
        var hero = JsonSerializer.Deserialize<Hero>("""
            { "ID": 9, "Job": 1, "Features": {
              "Packs.HeroData": { "Packs": { "Item": { "0": null, "1": { "Item": 3006, "Count": 2, "Data": null } }, "Equip": null }, "More": null },
              "VirtualPacks.HeroData": { "Packs": { "RunePack": { "0": null, "4": 9 }, "GatherSoul": null } },
              "Wallet.HeroData": { "Amounts": { "Copper": null, "Diamonds": 5 } } } }
            """, SavedState.Json)!;
        hero.OnSent = world.Sent.Add;
        Feature[] owners = [world.Get<Server>(), world.Get<VirtualPacks>(), world.Get<Wallet>()];
        world.Do(() => { foreach (var feature in owners) feature.OnLogin(hero); });
        Assert.Equal((2, 5u, 9u),
            (Server.Count(hero, 3006), Wallet.GetAmount(hero, Money.Diamonds), VirtualPacks.GetPack(hero, PackType.RunePack).Values.Single()));
        Assert.DoesNotContain(Restart(hero).Features, static part => part.Key.Contains("unread"));
    }

    static T Restart<T>(T state) where T : SavedState
    {
        state.WriteFeatures();
        return JsonSerializer.Deserialize<T>(JsonSerializer.Serialize(state, SavedState.Json), SavedState.Json)!;
    }

    // The same part in three versions of the game. The second can't read what the first has saved, and the third can read both.
    static class First { internal static class Notes { internal sealed class Page { public string Count = "7"; } } }
    static class Second { internal static class Notes { internal sealed class Page { public int Count; } } }
    static class Third
    {
        internal static class Notes
        {
            internal sealed class Page { [JsonNumberHandling(JsonNumberHandling.AllowReadingFromString)] public int Count; }
        }
    }

    /// <summary>A version that can read the old text again takes it back, unless the player has used the new part meanwhile.</summary>
    [Theory]
    [InlineData(0, 7)]
    [InlineData(3, 3)]
    public void Unreadable_data_stays_in_the_file(int counted, int expected)
    {
        var state = new SavedState();
        state.Saved<First.Notes.Page>();
        state = Restart(state);
        var sizes = new HashSet<int>();
        for (int i = 0; i < 4; i++)
        {
            state.Saved<Second.Notes.Page>().Count = counted;
            state = Restart(state);
            Assert.Equal("7", (string?)state.Features["Notes.Page.unread"]!["Count"]);
            sizes.Add(state.Features.ToJsonString().Length);
        }
        Assert.Single(sizes);
        Assert.Equal(expected, state.Saved<Third.Notes.Page>().Count);
        Assert.Equal(counted > 0, Restart(state).Features.ContainsKey("Notes.Page.unread"));
    }

    /// <summary>The player changes between two versions that can't read each other's data. Neither loses its own.</summary>
    [Fact]
    public void Two_versions_keep_their_data_beside_each_other()
    {
        var state = new SavedState();
        for (int i = 0; i < 3; i++)
        {
            Assert.Equal("7", state.Saved<First.Notes.Page>().Count);
            state = Restart(state);
            Assert.Equal(i, state.Saved<Second.Notes.Page>().Count++);
            state = Restart(state);
            Assert.Equal(2, state.Features.Count);
        }
    }

    /// <summary>A file from another time zone: days stay the same, and moments are converted to the time of this device.</summary>
    [Fact]
    public void Times_keep_their_meaning_in_another_time_zone()
    {
        var here = TimeZoneInfo.Local.GetUtcOffset(new DateTime(2026, 1, 10));
        var there = new DateTimeOffset(2026, 1, 10, 0, 0, 0, here + TimeSpan.FromHours(here > TimeSpan.Zero ? -7 : 7));
        DateTime Read(DateTimeOffset time) => JsonSerializer.Deserialize<DateTime>(JsonSerializer.Serialize(time), SavedState.Json);
        string Write(DateTime time) => JsonSerializer.Serialize(DateTime.SpecifyKind(time, DateTimeKind.Local), SavedState.Json);
        Assert.Equal(there.DateTime, Read(there));
        Assert.Equal(there.LocalDateTime.AddMinutes(90), Read(there.AddMinutes(90)));
        Assert.Equal("\"2026-01-10T00:00:00\"", Write(there.DateTime));
        Assert.Equal(there.AddMinutes(90).DateTime, JsonSerializer.Deserialize<DateTimeOffset>(Write(there.DateTime.AddMinutes(90))).DateTime);
        // The hour at which a hero was created doesn't move him to another day.
        var hero = JsonSerializer.Deserialize<Hero>($$"""{ "Created": {{JsonSerializer.Serialize(there.AddMinutes(90))}} }""", SavedState.Json)!;
        Assert.Equal(there.DateTime.AddMinutes(90), hero.Created);
    }

    /// <summary>
    /// Saved dictionaries contain names of enum members. After a renaming, the old name must stay as a second, obsolete member with the same
    /// value. New members must be added to the file.
    /// </summary>
    [Fact]
    public void Enum_names_in_saved_worlds_can_still_be_read()
    {
        var known = JsonSerializer.Deserialize<Dictionary<string, Dictionary<string, long>>>(
            File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "World", "SavedEnumNames.json")))!;
        var saved = FindSavedTypes().SelectMany(static type => FindEnumKeys(type, [])).Distinct().ToArray();
        Assert.Equal(known.Keys.Order(), saved.Select(static type => type.Name).Order());
        Faults.AssertNone(
            from type in saved
            let names = Enum.GetNames(type).ToDictionary(static name => name, name => Convert.ToInt64(Enum.Parse(type, name)))
            from name in known[type.Name].Keys.Union(names.Keys)
            where !known[type.Name].TryGetValue(name, out long value) || !names.TryGetValue(name, out long today) || value != today
            select $"{type.Name}.{name} differs from SavedEnumNames.json. Add a new member there. A renamed one must keep its old name, too");
    }

    /// <summary>
    /// The file lists all saved fields with the names that existing worlds contain. A renamed class or field must still read its old name.
    /// </summary>
    [Fact]
    public void All_names_in_saved_worlds_can_still_be_read()
    {
        string[] today = [.. from type in FindSavedTypes() from field in FindFields(type, "", []) select $"{SavedState.GetKey(type)}: {field}"];
        var newNames = FindSavedTypes().Select(SavedState.GetKey)
            .SelectMany(static name => SavedNames.GetOlderNames(name).Select(older => (older, name))).ToDictionary();
        string[] saved = [.. File.ReadLines(Path.Combine(AppContext.BaseDirectory, "World", "SavedFields.txt"))
            .Select(static line => line.Split(": ")).Select(line => $"{newNames.GetValueOrDefault(line[0], line[0])}: {line[1]}")];
        var (lost, added) = (saved.Except(today), today.Except(saved).Order(StringComparer.Ordinal));
        Assert.True(!lost.Any(), "Can't be read any more, see \"Saved data\" in docs/practice-world.md:\n" + string.Join('\n', lost));
        Assert.True(!added.Any(), "New, please add to SavedFields.txt:\n" + string.Join('\n', added));
    }

    /// <summary>The names of a class's saved fields, and of the fields of what they contain.</summary>
    static IEnumerable<string> FindFields(Type type, string path, Type[] outer)
    {
        if (type.GetElementType() is { } element) return FindFields(element, path, outer);
        if (type.IsGenericType) return type.GetGenericArguments().SelectMany(one => FindFields(one, path, outer));
        if (type.Namespace?.StartsWith("System") == true || type.IsEnum || outer.Contains(type)) return [];
        SavedState.Json.MakeReadOnly(populateMissingResolver: true);
        return SavedState.Json.GetTypeInfo(type).Properties.Where(static field => field is { Get: not null, Set: not null })
            .SelectMany(field => FindFields(field.PropertyType, $"{path}{field.Name}.", [.. outer, type]).Prepend(path + field.Name));
    }

    /// <summary>The types that the server's code asks a <see cref="SavedState"/> for.</summary>
    static IEnumerable<Type> FindSavedTypes() => typeof(Feature).Assembly.GetTypes()
        .SelectMany(ILReader.GetAllMethods).SelectMany(ILReader.FindReferences).OfType<System.Reflection.MethodInfo>()
        .Where(static call => call.Name is nameof(SavedState.Saved) or nameof(SavedState.SavedToday))
        .Select(static call => call.GetGenericArguments()[0]).Where(static type => !type.IsGenericParameter).Distinct();

    static IEnumerable<Type> FindEnumKeys(Type type, HashSet<Type> seen)
    {
        if (!seen.Add(type)) return [];
        if (type.IsGenericType)
            return type.GetGenericArguments() is [{ IsEnum: true } key, _] ? FindEnumKeys(type.GetGenericArguments()[1], seen).Append(key)
                : type.GetGenericArguments().SelectMany(one => FindEnumKeys(one, seen));
        return type.Namespace?.StartsWith("System") == true ? [] : type.GetFields().SelectMany(field => FindEnumKeys(field.FieldType, seen));
    }

    /// <summary>The game is closed while boss loot is on the ground. The owner finds it in his mails at the next start.</summary>
    [Fact]
    public void Boss_loot_on_the_ground_is_mailed_when_the_world_closes() => Fresh.Run(static () =>
    {
        const int bossLoot = 11401, monsterLoot = 11402;
        var path = CopyOldWorld();
        var world = new PracticeServer(path);
        world.RunAndWait(() =>
        {
            var hero = world.Accounts.Heroes.First();
            hero.IsInWorld = true;
            world.Get<GroundItems>().Drop(hero, bossLoot, 1, Place.Of(hero), isBossLoot: true);
            world.Get<GroundItems>().Drop(hero, monsterLoot, 1, Place.Of(hero));
        });
        for (int i = 0; i < 2; i++) world.Dispose();
        new PracticeServer(path).Dispose();
        Assert.Equal([bossLoot], new Accounts(path).Heroes.First().Saved<Mail.Mailbox>().Mails.SelectMany(static letter => letter.Items)
            .Select(static thing => thing.Item).Where(static item => item is bossLoot or monsterLoot));
    });
}
