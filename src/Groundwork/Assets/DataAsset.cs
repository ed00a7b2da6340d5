namespace Groundwork;

/// <summary>
/// Base of data objects that are stored as assets. The XML file names the class and its fields, like a layout. A file &lt;assets&gt; contains
/// several objects, each with its name in the attribute asset.
/// </summary>
public abstract class DataAsset : LiveObject
{
    /// <summary>Called after all fields are set.</summary>
    protected internal virtual void OnLoaded() { }
}

[ReadsAsset("data", typeof(DataAsset), Folder = "data")]
static class DataReader
{
    internal static DataAsset? Read(AssetFile file)
    {
        var text = file.Xml;
        if (ClassNames.Find(text.Name.LocalName) is not { IsAbstract: false } type || !type.IsSubclassOf(typeof(DataAsset)))
        {
            LogBook.Error("Data {0}: there is no data class {1}", file.Name, text.Name.LocalName);
            return null;
        }
        var asset = (DataAsset)Activator.CreateInstance(type, nonPublic: true)!;
        asset.Name = file.Name;
        var context = new FillContext($"Data {file.Name}");
        FieldFiller.FillAll(asset, text, context, static name => name == "asset");
        context.Finish();
        asset.OnLoaded();
        return asset;
    }
}
