using System.Reflection;
using System.Text.RegularExpressions;
using Vexal.UI;

/// <summary>Every layout must load without any log message: its elements, fields, sprites and parts exist.</summary>
public partial class LayoutsTests
{
    /// <summary>Classes that layouts refer to before they are written. Each of them is checked as soon as it exists.</summary>
    static readonly HashSet<string> plannedClasses = [];

    [GeneratedRegex("component class '(\\w+)'")]
    private static partial Regex Missing();

    public static TheoryData<string> All => [.. Layouts.Names];

    [Theory]
    [MemberData(nameof(All))]
    public void Layout_reads_and_binds(string name)
    {
        GameClasses.RegisterAssembly();
        using var complaints = new Complaints();
        Assert.NotNull(Layouts.GetTemplate(name));
        complaints.RemoveAll(line => Missing().Match(line) is { Success: true } match && plannedClasses.Contains(match.Groups[1].Value));
        Assert.True(complaints.Count == 0, string.Join('\n', complaints));
    }

    /// <summary>An animation without a curve doesn't start, and one that is missing in its component's field is never played.</summary>
    [Fact]
    public void Every_animation_can_be_played()
    {
        GameClasses.RegisterAssembly();
        var faults = new List<string>();
        foreach (var name in Layouts.Names)
        {
            var parts = Layouts.GetTemplate(name)!.FindAllBelow<Component>(true);
            // DungeonGradeWin sets the curves itself.
            if (name != nameof(DungeonGradeWin))
                faults.AddRange(from part in parts where part is Tween { curve: null } or UIAlphaTween { curve: null }
                                select $"{name}: {part.GetType().Name} of {part.Name} has no curve");
            var fields = (from part in parts from field in part.GetType().GetRuntimeFields() where field.FieldType.IsSubclassOf(typeof(Tween))
                          select (Part: part, Field: field, Value: field.GetValue(part))).ToArray();
            var unbound = parts.OfType<Tween>().Except(fields.Select(static one => one.Value).OfType<Tween>()).ToArray();
            faults.AddRange(from one in fields where one.Value is null
                                && one.Part.Owner.FindAllBelow<Tween>(true).Intersect(unbound).Any(one.Field.FieldType.IsInstanceOfType)
                            select $"{name}: {one.Part.GetType().Name}.{one.Field.Name} isn't bound");
        }
        Faults.AssertNone(faults);
    }

    /// <summary>Loads the models, scenes, data, effects and sounds of all packs, including stand-ins. Layouts have the test above.</summary>
    [Theory]
    [InlineData("builtin")]
    [InlineData("config")]
    [InlineData("maps")]
    [InlineData("mobeffectshader")]
    [InlineData("audio")]
    public void Every_asset_of_the_packs_loads(string family)
    {
        GameClasses.RegisterAssembly();
        using var complaints = new Complaints();
        var manifest = PackStore.Open(Path.Combine(StoreRoots.Assets, family + "_assetbundle"))!.Load<PackManifest>("AssetBundleManifest")!;
        foreach (var name in manifest.Packs)
            if (name != "builtin/prefabs") PackStore.Open(Path.Combine(StoreRoots.Assets, name))!.LoadAll();
        Assert.True(complaints.Count == 0, string.Join('\n', complaints));
    }

    [Fact]
    public void Every_skin_and_glyph_has_a_name_of_its_own_and_can_be_drawn()
    {
        Assert.Empty(Skins.Names.Intersect(Glyphs.Names));
        foreach (var name in Skins.Names.Concat(Glyphs.Names)) Assert.NotNull(Sprites.Find(name)!.Texture.Image);
    }

    [Fact]
    public void Icons_of_the_look_are_drawn()
    {
        var named = AssetFolder.ReadLines("config/Icon.txt").Select(line => line.Split('\t')).Where(cells => cells.Length == 3 && cells[1] == "look");
        Faults.AssertNone(from cells in named where Sprites.Find(cells[2]) is null select $"There is no sprite {cells[2]} for the icon {cells[0]}");
    }
}
