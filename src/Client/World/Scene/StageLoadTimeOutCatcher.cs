using System.Globalization;

/// <summary>Remembers when the records of a map change came, for the report of a load that took too long.</summary>
public static partial class StageLoadTimeOutCatcher
{
    public readonly record struct ProtocolRecorder(string number, DateTime time, ServerType socketType)
    {
        public override string ToString() => $"封包：{number};时间：{time.ToString("HH:mm:ss", CultureInfo.InvariantCulture)};服务器：{socketType}";
    }

    static readonly Dictionary<string, ProtocolRecorder> recorders = [];

    public static string package0102 => recorders.GetValueOrDefault("0102").ToString();

    /// <summary>The latest of each counts.</summary>
    public static void RecordProtocol(ServerType socketType, string number, DateTime time) => recorders[number] = new(number, time, socketType);
}
