using System.Xml.Linq;

namespace Groundwork;

/// <summary>Puts the models that a model builds on in their places, so that its text needs no other file.</summary>
static class ModelText
{
    internal static XElement Whole(XElement text)
    {
        var whole = new XElement(text);
        foreach (var used in whole.Descendants("use").Where(one => one.Attribute("model") is not null).ToList())
        {
            used.Add(Whole(Other((string)used.Attribute("model")!)).Nodes());
            used.Attribute("model")!.Remove();
        }
        if (whole.Attribute("like") is not { } like) return whole;
        whole.AddFirst(new XElement("like", Whole(Other(like.Value)).Nodes()));
        like.Remove();
        return whole;
    }

    static XElement Other(string name) =>
        ModelAsset.Files.TryGetValue(name, out var file) ? AssetFolder.Xml(file) : throw new FormatException($"there is no model {name} to build on");
}

/// <summary>Models as the packs hold them: the tree of a figure, ready to be copied.</summary>
[ReadsAsset("model", typeof(TreeObject), Folder = "models")]
static class ModelFile
{
    static TreeObject Read(AssetFile file) => ModelReader.Read(file.Name, file.Xml).Template;

    /// <summary>"Prefab_Weapon_Frost" without a model of its own is a plain weapon.</summary>
    static TreeObject StandIn(string name)
    {
        var kind = name.Split('_') is ["Prefab", var told, ..] ? told.ToLowerInvariant() : "race";
        var text = AssetFolder.Has($"models/standins/{kind}.xml") ? AssetFolder.Xml($"models/standins/{kind}.xml") : new XElement("model", new XElement("ball"));
        return ModelReader.Read(name, text).Template;
    }
}

/// <summary>Shows a model below its object; for scenes, stages and effects written as text.</summary>
public class ModelPart : Component
{
    public string Model = "";
    public Tint Colour = Tint.White;
    public bool CastsShadow = true;
    /// <summary>A clip that it plays over and over.</summary>
    public string Clip = "";

    public TreeObject? Built { get; private set; }

    protected internal override void OnCreated()
    {
        Built = ModelAsset.Find(Model)?.Build(At);
        if (Built is null) return;
        foreach (var one in Built.AllBelow<ModelRenderer>(true)) (one.Owner.Layer, one.Tint, one.CastsShadow) = (Owner.Layer, Colour, CastsShadow);
    }

    protected internal override void OnStep()
    {
        if (Clip != "" && Built.Live()?.Get<ModelPose>() is { } pose && pose.Length(Clip) is > 0 and var length) pose.SetPose(Clip, Clocks.Game / length);
    }
}
