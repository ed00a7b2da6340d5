using System.Xml.Linq;

namespace Brindle;

// Reads maps that are written as XML. They only contain jump paths: a map element has path elements, whose points have the attributes at
// (position), radius, seconds, back and effect.
public partial class MapData
{
    const string Flight = "Fly_500";

    static bool IsText(Stream file)
    {
        int first = file.ReadByte(), second = file.ReadByte();
        file.Position = 0;
        return first == '<' && second == 'm';
    }

    void Load(XElement map)
    {
        id = Numbers.ReadOr<int>((string?)map.Attribute("id") ?? "");
        transfers = [.. map.Elements("path").Select(static path => new MapTrasfer
        {
            transferType = MapTrasfer.E_TransferType.Current,
            transferPoints = [.. path.Elements("point").Select(ReadPoint)],
        })];
    }

    static MapTransferPoint ReadPoint(XElement point)
    {
        var coordinates = ((string?)point.Attribute("at") ?? "").Split(' ');
        float seconds = ReadNumber("seconds", 2);
        return new()
        {
            position = new(Numbers.Read<float>(coordinates[0]), Numbers.Read<float>(coordinates[1]), Numbers.Read<float>(coordinates[2])),
                radius = ReadNumber("radius", 1.5f),
            effectID = (int)ReadNumber("effect", 0), stateNameFront = Flight, stateNameBack = Flight, flyTimeFront = seconds,
            flyTimeBack = ReadNumber("back", seconds),
        };

        float ReadNumber(string name, float fallback) => (string?)point.Attribute(name) is { } text ? Numbers.Read<float>(text) : fallback;
    }
}
