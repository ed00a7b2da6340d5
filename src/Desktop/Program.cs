using System.Runtime.CompilerServices;
using Groundwork;
using PracticeWorld;

const string Help = """
    ./play                         the game in a window, in a practice world of its own
    ./play --window 1600x900       a window of that size; "full" fills the screen
    ./play --headless [SECONDS]    the game without a window, for so long or until Ctrl+C
    ./play --server URL            the server behind that address instead of the practice world
    ./play --download              the game as a new player has it: it fetches its assets from the practice world
    ./play --data FOLDER           settings, downloads and heroes there: another player, or a fresh start
    ./play --debug                 a developer's run: F1 and F2 open his commands, and the practice world does what they say
    ./play --world                 only the practice world, for several players on this computer
    ./play --pack FOLDER           writes the packs that a shipped program reads
    ./check --pictures [WINDOW ...]    draws all windows and scenes, or these windows
    """;

// Registers the game's classes before the first layout is read, because layouts refer to them by name.
RuntimeHelpers.RunModuleConstructor(typeof(UILoader).Module.ModuleHandle);

string? server = null;
double? headless = null;
bool download = false, debug = false, worldOnly = false, fullScreen = false;
(int Width, int Height)? size = null;

for (var remaining = args; remaining.Length > 0;)
    switch (remaining)
    {
        case ["--data", { Length: > 0 } folder, ..]: StoreRoots.Persistent = folder; remaining = remaining[2..]; break;
        case ["--server", var url, ..] when OutsideServices.IsSecure(url): server = url; remaining = remaining[2..]; break;
        case ["--server", var url, ..]:
            Console.Error.WriteLine($"'{url}' is neither an https address nor one of this machine: others could read the login on its way.");
            return 2;
        case ["--download", ..]: download = true; remaining = remaining[1..]; break;
        case ["--debug", ..]: debug = true; remaining = remaining[1..]; break;
        case ["--window", "full", ..]: fullScreen = true; remaining = remaining[2..]; break;
        case ["--window", var text, ..] when text.Split('x') is [var width, var height] && int.TryParse(width, out int w)
            && int.TryParse(height, out int h) && w > 0 && h > 0:
            (size, remaining) = ((w, h), remaining[2..]);
            break;
        case ["--headless", var seconds, ..] when double.TryParse(seconds, out double length) && length > 0:
            (headless, remaining) = (length, remaining[2..]);
            break;
        case ["--headless", ..]: headless = double.PositiveInfinity; remaining = remaining[1..]; break;
        case ["--world", ..]: worldOnly = true; remaining = remaining[1..]; break;
        case ["--pack", var folder]: Console.WriteLine($"{Packer.WriteAll(folder)} files in {Path.GetFullPath(folder)}"); return 0;
        case ["--help" or "-h", ..]: Console.WriteLine(Help); return 0;
        default:
            Console.Error.WriteLine($"What is '{string.Join(' ', remaining)}'?\n{Help}");
            return 2;
    }

if (worldOnly)
    try { PracticeServer.RunStandalone(); return 0; }
    catch (SaveFileInUseException inUse) { Console.Error.WriteLine(inUse.Message); return 1; }

PracticeServer? ownWorld = null;
try { if (server is null) ownWorld = new PracticeServer(onOwnThread: true) { Prologue = true }; }
catch (SaveFileInUseException inUse)
{
    Console.Error.WriteLine(inUse.Message);
    if (headless is null) WindowHost.ShowMessage("Vexal", inUse.Message);
    return 1;
}
using var practice = ownWorld;

// Only now, because the log of a game that is still running must stay.
if (StoreRoots.IsWritable())
{
    LogBook.WriteToFile(Path.Combine(StoreRoots.Persistent, "game.log"), Path.Combine(StoreRoots.Persistent, "game.earlier.log"));
    CrashReport.UseFile(Path.Combine(StoreRoots.Persistent, "crash.txt"));
}
else Console.Error.WriteLine(
    $"Nothing can be written in {StoreRoots.Persistent}: settings and heroes last until the game ends. --data FOLDER names another place.");
if (practice is not null) practice.Web.UseForClient(); else OutsideServices.Get().UseAll(server!);
if (download && practice is not null) FreshInstall.Begin(practice);
if (debug) VersionConfig.Get().debugVersion = true;
if (debug) practice?.Developers.Add(PracticeServer.AllAccounts);

// Ctrl+C, a logout and a closed terminal end the game like the close button: it logs out from the server and saves heroes and settings.
var end = new CancellationTokenSource();
EndSignals.Handle(end.Cancel);

if (headless is { } duration)
{
    var host = new HeadlessHost();
    new TreeObject("Launch").Add<Launch>();
    host.RunLive(duration, end.Token);
    return 0;
}

WindowHost window;
try
{
    window = size is { } pixels ? new WindowHost("Vexal", pixels.Width, pixels.Height) : new WindowHost("Vexal", fitsDesktop: true);
    if (fullScreen) window.FullScreen = true;
}
catch (InvalidOperationException noWindow)
{
    Console.Error.WriteLine($"{noWindow.Message}. Without a display, --headless runs the game all the same.");
    WindowHost.ShowMessage("Vexal", noWindow.Message + ".");
    return 1;
}
// Before the player looks for his heroes.
if (practice?.Accounts.LossMessage is { } loss)
{
    // The message must not hold up a computer that shuts down.
    using var exit = end.Token.Register(static () => Environment.Exit(0));
    WindowHost.ShowMessage("Vexal", loss);
}
using (window)
{
    LogBook.WritesToConsole = false;
    using var closing = end.Token.Register(static () => MainThread.Post(FrameLoop.End));
    new TreeObject("Launch").Add<Launch>();
    window.Run();
}
// The practice world saves once more when it ends. So if the disk is full by now, it isn't too late to make room.
practice?.RunAndWait(practice.Save);
if (practice is { IsSaveFailing: true } && !end.IsCancellationRequested)
{
    // The message must not hold up a computer that shuts down.
    using var exit = end.Token.Register(static () => Environment.Exit(0));
    WindowHost.ShowMessage("Vexal", "Your progress is not saved yet. If the disk is full, make room, and then close this message.");
}
return 0;
