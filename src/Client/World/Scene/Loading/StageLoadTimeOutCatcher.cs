using System.Globalization;

/// <summary>Records the steps of a map change. If loading takes too long, the report shows which step is missing.</summary>
public static partial class StageLoadTimeOutCatcher
{
    public readonly record struct ProtocolRecorder(string number, DateTime time, ServerType socketType)
    {
        public override string ToString() => $"封包：{number};时间：{TimeOfDay(time)};服务器：{socketType}";
    }

    /// <summary>Record numbers of a map change, in their order.</summary>
    static readonly string[] steps = ["0102", "A126", "A127", "0109", "0107", "0403"];
    static readonly Dictionary<string, ProtocolRecorder> recorders = [];
    static (int StageId, DateTime Start)? currentLoad;

    public static string package0102 => Describe("0102");
    static string Describe(string number) => recorders.GetValueOrDefault(number).ToString();
    static string TimeOfDay(DateTime time) => time.ToString("HH:mm:ss", CultureInfo.InvariantCulture);

    public static void Begin(int stageId) => currentLoad = (stageId, Clocks.Now);
    public static void Stop() => currentLoad = null;

    /// <summary>Keeps only the latest time for each record, whichever load it belongs to.</summary>
    public static void RecordProtocol(ServerType socketType, string number, DateTime time) => recorders[number] = new(number, time, socketType);

    public static void ReportLoadingOverTime()
    {
        if (currentLoad is not var (stageId, start)) return;
        var name = $"{stageId}地图加载超时";
        var text = string.Join("$$", [$"开始时间:{TimeOfDay(start)}", $"超时时间:{TimeOfDay(Clocks.Now)}", .. steps.Select(Describe)]);
        LogBook.Warning("{0}: {1}", name, text);
        ExceptionCatcher.ReportException(name, text);
        Stop();
    }
}
