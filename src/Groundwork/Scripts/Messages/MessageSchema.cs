namespace Groundwork;

/// <summary>A field of a protobuf message. The numbers of labels and kinds are those of protobuf's descriptor.proto.</summary>
sealed class MessageField
{
    internal string Name = "", TypeName = "", Default = "";
    internal int Number, Label, Kind;
    internal bool? Packed;
    internal bool IsInOneof;

    internal bool IsList => Label == 3;
    internal bool IsMessage => Kind == 11;
    internal bool IsEnum => Kind == 14;
    /// <summary>Texts, bytes and messages have a length in front. All other types can be packed in lists.</summary>
    internal bool HasLength => Kind is 9 or 11 or 12;
}

sealed class MessageType
{
    internal string Name = "";
    /// <summary>True for proto3: missing fields have their default values, and lists of numbers are packed.</summary>
    internal bool IsProto3, IsMapEntry;
    internal readonly Dictionary<string, MessageField> ByName = [];
    internal readonly Dictionary<int, MessageField> ByNumber = [];
    internal IEnumerable<MessageField> InOrder => ByNumber.Values.OrderBy(static one => one.Number);
}

sealed class EnumType
{
    internal readonly Dictionary<string, int> ByName = [];
    internal readonly Dictionary<int, string> ByNumber = [];
}

/// <summary>
/// All protobuf messages that scripts can use, read from compiled schema files. Their field numbers are those of protobuf's descriptor.proto.
/// </summary>
sealed class MessageSchema
{
    internal readonly SortedDictionary<string, MessageType> Messages = new(StringComparer.Ordinal);
    internal readonly SortedDictionary<string, EnumType> Enums = new(StringComparer.Ordinal);

    internal MessageType GetMessage(string name) => Messages.GetValueOrDefault(name.TrimStart('.'))
        ?? throw new InvalidDataException($"type '{name}' does not exist");

    internal void Load(ReadOnlySpan<byte> set)
    {
        foreach (var file in new WireReader(set)) if (file.Number == 1) ReadFile(file.Bytes);
    }

    void ReadFile(ReadOnlySpan<byte> file)
    {
        string package = "", syntax = "";
        foreach (var part in new WireReader(file))
            if (part.Number == 2) package = part.Text + ".";
            else if (part.Number == 12) syntax = part.Text;
        foreach (var part in new WireReader(file))
            if (part.Number == 4) ReadMessage(part.Bytes, package, syntax == "proto3");
            else if (part.Number == 5) ReadEnum(part.Bytes, package);
    }

    void ReadMessage(ReadOnlySpan<byte> span, string prefix, bool isProto3)
    {
        var type = new MessageType { IsProto3 = isProto3 };
        foreach (var part in new WireReader(span)) if (part.Number == 1) type.Name = prefix + part.Text;
        foreach (var part in new WireReader(span))
            switch (part.Number)
            {
                case 2:
                    var field = ReadField(part.Bytes);
                    type.ByName[field.Name] = type.ByNumber[field.Number] = field;
                    break;
                case 3: ReadMessage(part.Bytes, type.Name + ".", isProto3); break;
                case 4: ReadEnum(part.Bytes, type.Name + "."); break;
                case 7: foreach (var option in new WireReader(part.Bytes)) type.IsMapEntry |= option is { Number: 7, Value: 1 }; break;
            }
        Messages[type.Name] = type;
    }

    static MessageField ReadField(ReadOnlySpan<byte> span)
    {
        var field = new MessageField();
        foreach (var part in new WireReader(span))
            switch (part.Number)
            {
                case 1: field.Name = part.Text; break;
                case 3: field.Number = (int)part.Value; break;
                case 4: field.Label = (int)part.Value; break;
                case 5: field.Kind = (int)part.Value; break;
                case 6: field.TypeName = part.Text.TrimStart('.'); break;
                case 7: field.Default = part.Text; break;
                case 8: foreach (var option in new WireReader(part.Bytes)) if (option.Number == 2) field.Packed = option.Value == 1; break;
                case 9: field.IsInOneof = true; break;
            }
        return field;
    }

    void ReadEnum(ReadOnlySpan<byte> span, string prefix)
    {
        var (type, name) = (new EnumType(), "");
        foreach (var part in new WireReader(span))
        {
            if (part.Number == 1) name = prefix + part.Text;
            if (part.Number != 2) continue;
            var (value, number) = ("", 0);
            foreach (var piece in new WireReader(part.Bytes))
                if (piece.Number == 1) value = piece.Text;
                else if (piece.Number == 2) number = (int)piece.Value;
            type.ByName[value] = number;
            type.ByNumber.TryAdd(number, value);
        }
        Enums[name] = type;
    }
}
