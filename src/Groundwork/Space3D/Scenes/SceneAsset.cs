using System.Xml.Linq;

namespace Groundwork;

/// <summary>
/// A scene as text: &lt;scene&gt; with things below it, as in every layout, and at most one &lt;land&gt;: ground, ways and
/// waters with all that grows and stands there.
/// </summary>
[ReadsAsset("scene", typeof(SceneAsset), Folder = "scenes")]
public sealed class SceneAsset : LiveObject
{
    readonly XElement? land;
    readonly SceneMood? mood;
    LandBuilder? built;

    SceneAsset(string name, XElement text)
    {
        Name = name;
        land = text.Element("land");
        var things = new XElement(text);
        things.Element("land")?.Remove();
        Root = TemplateReader.Read(name, things);
        if (land is null) return;
        mood = Root.Below<SceneMood>(true);
        if (mood is null) Attach(Add("Mood", Root), mood = new SceneMood());
    }

    /// <summary>The scene but for its land: that takes seconds, may grow on any thread, and is settled on the main one.</summary>
    internal static SceneAsset Begin(AssetFile file) => new(file.Name, file.Xml);
    internal void Grow() => built = land is null ? null : new LandBuilder(land, mood!);

    internal LandBuilder? Drawn => built;

    internal TreeObject Root { get; }
    /// <summary>None in a scene without land.</summary>
    public SceneGround? Ground { get; private set; }

    public static SceneAsset Parse(string name, string xml) => new SceneAsset(name, XElement.Parse(xml)).Whole();
    static SceneAsset Read(AssetFile file) => Begin(file).Whole();

    SceneAsset Whole()
    {
        Grow();
        Settle();
        return this;
    }
    /// <summary>A place that tables name and nobody built: an empty one.</summary>
    static SceneAsset StandIn(string name) => new(name, new XElement("scene"));

    /// <summary>Makes the scene's objects; at the top of the tree unless told otherwise.</summary>
    public List<TreeObject> Build(Placement? parent = null) => [.. Root.At.ChildList.Select(child => child.Owner.Copy(parent))];

    internal void Settle()
    {
        if (built is null) return;
        Ground = mood!.Ground = built.Ground;
        var land = Add("Land", Root);
        foreach (var (mesh, texture, kind, farthest) in built.Meshes)
        {
            var piece = new Scenery { Farthest = farthest };
            piece.Take(mesh, texture, kind);
            Attach(Add(mesh.Name, land), piece);
        }
        AddBodies(land, built.Ground);
        foreach (var (at, light) in built.Lights)
        {
            var lamp = Add("Lamp", land);
            lamp.At.LocalPosition = at;
            Attach(lamp, new SceneLight { Colour = light.Colour, Reach = light.Reach, Power = light.Power, Flicker = light.Flicker, OnlyAtNight = true });
        }
    }

    /// <summary>What feet, rays and ways meet: the land with its floors, and all that stands in the way.</summary>
    static void AddBodies(TreeObject land, SceneGround ground)
    {
        var floor = Add("Ground", land);
        floor.Layer = RenderLayers.Number("WalkbleLayer");
        var faces = new SolidFaces();
        faces.Set(ground.Corners, ground.Faces);
        Attach(floor, faces);
        Attach(floor, new LandWalk { Area = ground.Open, Ground = ground });
        if (ground.Floors.Count > 0)
        {
            var above = Add("Floors", land);
            above.Layer = floor.Layer;
            var planks = new SolidFaces();
            planks.Set([.. ground.Floors], [.. Enumerable.Range(0, ground.Floors.Count)]);
            Attach(above, planks);
        }
        foreach (var solid in ground.Solids)
        {
            var body = Add("Body", land);
            body.Layer = RenderLayers.Number("Wall");
            (body.At.LocalPosition, body.At.LocalAngles) = (solid.At, new(0, solid.Yaw, 0));
            if (solid.Round) Attach(body, new SolidPost { Radius = solid.Size.X / 2, Height = solid.Size.Y }); else Attach(body, new SolidBox { Size = solid.Size });
            Attach(body, new WalkBlock { Size = solid.Size, Radius = solid.Round ? solid.Size.X / 2 : 0 });
        }
    }

    static TreeObject Add(string name, TreeObject below)
    {
        var one = TreeObject.Template(name);
        one.At.SetParent(below.At, false);
        return one;
    }

    static void Attach(TreeObject to, Component part) => to.Attach(part);
}
