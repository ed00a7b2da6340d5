/// <summary>An object that a map event adds to the scene.</summary>
public partial class SceneObjectData
{
    public string resName = "";
    public bool isObstacle;
    public Vector3 position, eulerAngles;

    [HiddenFromLua] public void Load(BinaryReader reader)
    {
        (resName, isObstacle) = (reader.ReadString(), reader.ReadBoolean());
        position = Brindle.MapReading.ReadPosition(reader);
        eulerAngles = new(0, reader.ReadSingle(), 0);
    }
}
