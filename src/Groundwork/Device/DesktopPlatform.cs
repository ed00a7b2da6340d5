using Newtonsoft.Json.Linq;

namespace Groundwork;

/// <summary>
/// Replaces the native layer of a phone. The game sends a JSON message with a code and receives its answers as JSON in a later frame. Functions
/// that a desktop computer doesn't have are refused with a log entry. Other code adds handlers for accounts, shops and the like.
/// </summary>
public static class DesktopPlatform
{
    static readonly Dictionary<int, Action<JObject>> handlers = new()
    {
        [0] = _ => CopyPackage(),
        [1] = _ => SendBattery(),
        [2] = _ => { },
        [6] = _ => Refuse("restarting"),
        [7] = message => Clipboard.Text = ReadText(message, "content"),
        [8] = message => Browser.Open(ReadText(message, "url")),
        [9] = _ => SendDeviceFacts(),
        [10] = _ => Refuse("installing"),
        [12] = message => Background.Run(() => CopyFile(ReadText(message, "fileName"))),
        [100] = _ => Answer(100),
        [101] = _ => Answer(103),
        [102] = _ => Answer(105),
        [104] = _ => Answer(109),
    };

    /// <summary>Receives the answers on the main thread.</summary>
    public static Action<string>? Listener { get; set; }

    /// <summary>Sets the handler of a code. Replaces an earlier one.</summary>
    public static void SetHandler(int code, Action<JObject> handler) => handlers[code] = handler;

    public static void Send(string message)
    {
        if (RecordReading.TryParse(message) is not JObject read || read["code"] is not { Type: JTokenType.Integer } code)
            LogBook.Error("Platform: a message without a code");
        else if (handlers.TryGetValue((int)code, out var handler)) handler(read);
        else LogBook.Info("Platform: nothing to do for code {0}", (int)code);
    }

    public static void Answer(int code, params ReadOnlySpan<(string Name, JToken Value)> members)
    {
        var answer = new JObject { ["code"] = code };
        foreach (var (name, value) in members) answer[name] = value;
        var text = RecordReading.Write(answer);
        MainThread.Post(() => Listener?.Invoke(text));
    }

    /// <summary>Calls a native method of a phone. There are none on a desktop computer, so this only logs a warning.</summary>
    public static void Call(string method) => Refuse(method);

    static string ReadText(JObject message, string name) => (string?)message[name] ?? "";
    static void Refuse(string what) => LogBook.Warning("Platform: {0} is not available on this machine", what);

    static void SendDeviceFacts()
    {
        Answer(3);
        Answer(4, ("unique_id", DeviceFacts.Id), ("android_id", ""), ("userAgent", DeviceFacts.SystemName), ("mac", DeviceFacts.HardwareAddress),
            ("imei", JValue.CreateNull()), ("memoryTotal", DeviceFacts.MemoryMegabytes));
        SendBattery();
    }

    /// <summary>Informs the game if the battery's state has changed.</summary>
    public static void UpdateBattery(int level, bool isCharging)
    {
        if ((level, isCharging) == (DeviceFacts.Battery, DeviceFacts.Charging)) return;
        (DeviceFacts.Battery, DeviceFacts.Charging) = (level, isCharging);
        SendBattery();
    }

    static void SendBattery()
    {
        Answer(1, ("level", DeviceFacts.Battery));
        Answer(2, ("status", !DeviceFacts.Charging ? 1 : DeviceFacts.Battery < 100 ? 2 : 3));
    }

    // The answer is only sent if all files were copied. Without it the game knows that the copy failed.
    static void CopyPackage() => Background.Run(() =>
    {
        var package = StoreRoots.Package;
        foreach (var path in Directory.EnumerateFiles(package, "*", SearchOption.AllDirectories)) CopyFile(Path.GetRelativePath(package, path));
        Answer(0);
    });

    static void CopyFile(string key)
    {
        if (StoreRoots.Combine(StoreRoots.Package, key) is not { } from || StoreRoots.Combine(StoreRoots.Persistent, key) is not { } to)
            throw new InvalidDataException($"'{key}' leads out of the package");
        Directory.CreateDirectory(Path.GetDirectoryName(to)!);
        File.Copy(from, to + ".new", overwrite: true);
        SafeFiles.Replace(to + ".new", to);
    }
}
