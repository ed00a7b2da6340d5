using System.Xml.Linq;

namespace Groundwork;

/// <summary>
/// A scene file. &lt;scene&gt; contains objects, like a layout, and at most one &lt;land&gt; with the terrain, paths, water, plants and
/// buildings.
/// </summary>
[ReadsAsset("scene", typeof(SceneAsset), Folder = "scenes")]
public sealed class SceneAsset : LiveObject
{
    readonly XElement? land;
    readonly SceneLighting? mood;
    LandBuilder? built;

    SceneAsset(string name, XElement text)
    {
        Name = name;
        land = text.Element("land");
        var things = new XElement(text);
        things.Element("land")?.Remove();
        Root = TemplateReader.Read(name, things);
        if (land is null) return;
        mood = Root.FindBelow<SceneLighting>(true);
        if (mood is null) Attach(Add("Mood", Root), mood = new SceneLighting());
    }

    /// <summary>
    /// Reads the scene without its terrain. Building the terrain takes seconds and can be done on any thread. Afterwards it is added on the main
    /// thread.
    /// </summary>
    internal static SceneAsset Begin(AssetFile file) => new(file.Name, file.Xml);
    internal void BuildLand() => built = land is null ? null : new LandBuilder(land, mood!);

    internal LandBuilder? BuiltLand => built;

    internal TreeObject Root { get; }
    /// <summary>Null for scenes without terrain.</summary>
    public SceneGround? Ground { get; private set; }

    public static SceneAsset Parse(string name, string xml) => new SceneAsset(name, XElement.Parse(xml)).WithLand();
    static SceneAsset Read(AssetFile file) => Begin(file).WithLand();

    SceneAsset WithLand()
    {
        BuildLand();
        AddLand();
        return this;
    }
    /// <summary>An empty scene for those that tables refer to but that don't exist yet.</summary>
    static SceneAsset StandIn(string name) => new(name, new XElement("scene"));

    /// <summary>Creates the objects of the scene, by default without a parent.</summary>
    public List<TreeObject> Build(Transform? parent = null) => [.. Root.At.ChildList.Select(child => child.Owner.Copy(parent))];

    internal void AddLand()
    {
        if (built is null) return;
        Ground = mood!.Ground = built.Ground;
        var land = Add("Land", Root);
        foreach (var (mesh, texture, kind, farthest) in built.Meshes)
        {
            var piece = new Scenery { Farthest = farthest };
            piece.SetMesh(mesh, texture, kind);
            Attach(Add(mesh.Name, land), piece);
        }
        AddCollision(land, built.Ground);
        foreach (var (at, light) in built.Lights)
        {
            var lamp = Add("Lamp", land);
            lamp.At.LocalPosition = at;
            Attach(lamp, new SceneLight { Colour = light.Colour, Reach = light.Reach, Power = light.Power, Flicker = light.Flicker,
                OnlyAtNight = true });
        }
    }

    /// <summary>Adds collision and walking data: the terrain with its floors, and all obstacles.</summary>
    static void AddCollision(TreeObject land, SceneGround ground)
    {
        var floor = Add("Ground", land);
        floor.Layer = RenderLayers.Number("WalkbleLayer");
        var faces = new MeshCollider();
        faces.Set(ground.Corners, ground.Faces);
        Attach(floor, faces);
        Attach(floor, new LandWalk { Area = ground.Open, Ground = ground });
        if (ground.Floors.Count > 0)
        {
            var above = Add("Floors", land);
            above.Layer = floor.Layer;
            var planks = new MeshCollider();
            planks.Set([.. ground.Floors], [.. Enumerable.Range(0, ground.Floors.Count)]);
            Attach(above, planks);
        }
        foreach (var solid in ground.Solids)
        {
            var body = Add("Body", land);
            body.Layer = RenderLayers.Number("Wall");
            (body.At.LocalPosition, body.At.LocalAngles) = (solid.At, new(0, solid.Yaw, 0));
            if (solid.Round) Attach(body, new CapsuleCollider { Radius = solid.Size.X / 2, Height = solid.Size.Y });
            else Attach(body, new SolidBox { Size = solid.Size });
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
