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
    readonly SceneLighting? lighting;
    LandBuilder? built;

    SceneAsset(string name, XElement text)
    {
        Name = name;
        land = text.Element("land");
        var objects = new XElement(text);
        objects.Element("land")?.Remove();
        Root = TemplateReader.Read(name, objects);
        if (land is null) return;
        lighting = Root.FindBelow<SceneLighting>(true);
        if (lighting is null) Attach(AddChild("Mood", Root), lighting = new SceneLighting());
    }

    /// <summary>Reads the scene without its terrain.</summary>
    internal static SceneAsset ReadWithoutLand(AssetFile file) => new(file.Name, file.Xml);
    /// <summary>Builds the terrain, which takes seconds, on any thread. <see cref="AddLand"/> then adds it on the main thread.</summary>
    internal void BuildLand() => built = land is null ? null : new LandBuilder(land, lighting!);

    internal LandBuilder? BuiltLand => built;

    internal TreeObject Root { get; }
    /// <summary>Null for scenes without terrain.</summary>
    public SceneGround? Ground { get; private set; }

    public static SceneAsset Parse(string name, string xml) => new SceneAsset(name, XElement.Parse(xml)).WithLand();
    static SceneAsset Read(AssetFile file) => ReadWithoutLand(file).WithLand();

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
        Ground = lighting!.Ground = built.Ground;
        var land = AddChild("Land", Root);
        foreach (var (mesh, texture, kind, farthest) in built.Meshes)
        {
            var piece = new Scenery { Farthest = farthest };
            piece.SetMesh(mesh, texture, kind);
            Attach(AddChild(mesh.Name, land), piece);
        }
        AddCollision(land, built.Ground);
        foreach (var (at, light) in built.Lights)
        {
            var lamp = AddChild("Lamp", land);
            lamp.At.LocalPosition = at;
            Attach(lamp, new SceneLight { Colour = light.Colour, Reach = light.Reach, Power = light.Power, Flicker = light.Flicker,
                OnlyAtNight = true });
        }
    }

    /// <summary>Adds collision and walking data: the terrain with its floors, and all obstacles.</summary>
    static void AddCollision(TreeObject land, SceneGround ground)
    {
        var floor = AddChild("Ground", land);
        floor.Layer = RenderLayers.GetIndex("WalkbleLayer");
        var groundCollider = new MeshCollider();
        groundCollider.Set(ground.Corners, ground.Faces);
        Attach(floor, groundCollider);
        Attach(floor, new LandWalk { Area = ground.WalkableArea, Ground = ground });
        if (ground.Floors.Count > 0)
        {
            var above = AddChild("Floors", land);
            above.Layer = floor.Layer;
            var floorCollider = new MeshCollider();
            floorCollider.Set([.. ground.Floors], [.. Enumerable.Range(0, ground.Floors.Count)]);
            Attach(above, floorCollider);
        }
        foreach (var solid in ground.Colliders)
        {
            var body = AddChild("Body", land);
            body.Layer = RenderLayers.GetIndex("Wall");
            (body.At.LocalPosition, body.At.LocalAngles) = (solid.At, new(0, solid.Yaw, 0));
            if (solid.Round) Attach(body, new CapsuleCollider { Radius = solid.Size.X / 2, Height = solid.Size.Y });
            else Attach(body, new BoxCollider { Size = solid.Size });
            Attach(body, new WalkBlock { Size = solid.Size, Radius = solid.Round ? solid.Size.X / 2 : 0 });
        }
    }

    static TreeObject AddChild(string name, TreeObject parent)
    {
        var one = TreeObject.CreateTemplate(name);
        one.At.SetParent(parent.At, false);
        return one;
    }

    static void Attach(TreeObject to, Component component) => to.Attach(component);
}
