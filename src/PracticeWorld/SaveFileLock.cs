namespace PracticeWorld;

/// <summary>The save file is open in another game. The message is for the player.</summary>
public sealed class SaveFileInUseException(string file, Exception cause) : IOException(
    $"The game is already open with the heroes in {Path.GetDirectoryName(file)}.\nA second game with other heroes can be started with --data FOLDER.",
    cause);

/// <summary>
/// Holds a file beside the save file open, so that no other game uses the same heroes: each game would save its own copy of them over that of the
/// other. The system closes the file when the program ends, even if it is killed. The file itself stays.
/// </summary>
static class SaveFileLock
{
    /// <summary>Errors for an open file: two of Windows, then those of Linux and macOS.</summary>
    static readonly int[] inUse = [unchecked((int)0x80070020), unchecked((int)0x80070021), 11, 35];

    /// <summary>Returns null if files can't be locked here, for example because the folder can't be written.</summary>
    /// <exception cref="SaveFileInUseException">Another game has locked this save file.</exception>
    internal static IDisposable? Take(string saveFile)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(saveFile))!);
            return new FileStream(saveFile + ".lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException failure) when (inUse.Contains(failure.HResult)) { throw new SaveFileInUseException(saveFile, failure); }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            LogBook.Exception(failure, "Practice world: other games can open the same heroes");
            return null;
        }
    }
}
