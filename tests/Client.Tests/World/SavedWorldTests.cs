using System.Text.Json;
using System.Text.Json.Nodes;
using PracticeWorld;

namespace Client.Tests.World;

/// <summary>Saved worlds of earlier versions open with all their data.</summary>
public class SavedWorldTests
{
    static string OldWorldFile => Path.Combine(AppContext.BaseDirectory, "World", "WorldBeforeRenames.json");

    [Fact]
    public void A_world_saved_under_older_class_names_loses_nothing()
    {
        Directory.CreateDirectory(StoreRoots.Persistent);
        var path = Path.Combine(StoreRoots.Persistent, "old-world.json");
        File.Copy(OldWorldFile, path);
        var accounts = new Accounts(path);
        Assert.Equal([30, 120], accounts.Heroes.Select(static hero => (int)hero.Level));
        Assert.Equal([], accounts.Heroes.Cast<SavedState>().Append(accounts.World).SelectMany(MissingValues));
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
            .GroupBy(SavedName).ToDictionary(static same => same.Key, static same => same.First());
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

    static string SavedName(Type type)
    {
        var today = type.DeclaringType is { } outer ? $"{outer.Name}.{type.Name}" : type.Name;
        return SavedNames.Older.GetValueOrDefault(today, today);
    }

    /// <summary>Newer versions may have added values, but every older one must still be there.</summary>
    static bool Holds(JsonNode? now, JsonNode? before) => (now, before) switch
    {
        (JsonObject today, JsonObject old) => old.All(value => Holds(today[value.Key], value.Value)),
        (JsonArray today, JsonArray old) => today.Count == old.Count && today.Zip(old).All(static pair => Holds(pair.First, pair.Second)),
        _ => JsonNode.DeepEquals(now, before),
    };
}
