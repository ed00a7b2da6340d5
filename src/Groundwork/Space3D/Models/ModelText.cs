using System.Xml.Linq;

namespace Groundwork;

/// <summary>Inserts the text of the models that a model inherits from, so that packs don't need several files for it.</summary>
static class ModelText
{
    internal static XElement InsertUsedModels(XElement text)
    {
        var whole = new XElement(text);
        foreach (var used in whole.Descendants("use").Where(one => one.Attribute("model") is not null).ToList())
        {
            used.Add(InsertUsedModels(ReadModel((string)used.Attribute("model")!)).Nodes());
            used.Attribute("model")!.Remove();
        }
        if (whole.Attribute("like") is not { } like) return whole;
        whole.AddFirst(new XElement("like", InsertUsedModels(ReadModel(like.Value)).Nodes()));
        like.Remove();
        return whole;
    }

    static XElement ReadModel(string name) =>
        ModelAsset.Files.TryGetValue(name, out var file) ? AssetFolder.ReadXml(file)
            : throw new FormatException($"there is no model {name} to build on");
}

/// <summary>Reads models from packs and returns their prefab.</summary>
[ReadsAsset("model", typeof(TreeObject), Folder = "models")]
static class ModelFile
{
    static TreeObject Read(AssetFile file) => ModelReader.Read(file.Name, file.Xml).Template;

    /// <summary>
    /// Tables use names such as "Prefab_Race_Wolf" for the model "wolf". If there is none, a simple model of the same kind is used.
    /// </summary>
    static TreeObject StandIn(string name)
    {
        var parts = name.Split('_', 3);
        var (kind, modelName) = parts is ["Prefab", var kindName, var rest] ? (kindName.ToLowerInvariant(), rest) : ("race", name);
        if (ModelAsset.Files.Keys.FirstOrDefault(one => one.Equals(modelName, StringComparison.OrdinalIgnoreCase)) is { } modelFile)
            return ModelAsset.Find(modelFile)!.Template;
        var text = AssetFolder.Has($"models/standins/any_{kind}.xml") ? AssetFolder.ReadXml($"models/standins/any_{kind}.xml")
            : new XElement("model", new XElement("ball"));
        return ModelReader.Read(name, text).Template;
    }
}

/// <summary>Shows a model as a child of its object, for use in scene and effect files.</summary>
public class ModelPart : Component
{
    public string Model = "";
    public Tint Colour = Tint.White;
    public bool CastsShadow = true;
    /// <summary>Name of a clip that is repeated.</summary>
    public string Clip = "";

    public TreeObject? Built { get; private set; }

    protected internal override void OnCreated()
    {
        Built = ModelAsset.Find(Model)?.CreateCopy(At);
        if (Built is null) return;
        foreach (var renderer in Built.FindAllBelow<ModelRenderer>(true))
            (renderer.Owner.Layer, renderer.Tint, renderer.CastsShadow) = (Owner.Layer, Colour, CastsShadow);
    }

    protected internal override void OnStep()
    {
        if (Clip != "" && Built.IfAlive()?.Get<ModelPose>() is { } pose && pose.GetLength(Clip) is > 0 and var length)
            pose.SetPose(Clip, Clocks.ExactGame / length);
    }
}
