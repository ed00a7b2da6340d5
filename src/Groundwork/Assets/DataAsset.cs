namespace Groundwork;

/// <summary>
/// A record of the game that comes with the assets. The file names the class and its fields like a layout does; a file
/// &lt;assets&gt; holds many, each with asset="its name".
/// </summary>
public abstract class DataAsset : LiveObject
{
    /// <summary>When all fields are filled.</summary>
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
        var place = new FillPlace($"Data {file.Name}");
        FieldFiller.FillAll(asset, text, place, static name => name == "asset");
        place.Finish();
        asset.OnLoaded();
        return asset;
    }
}
