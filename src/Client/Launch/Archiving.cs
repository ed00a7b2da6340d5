/// <summary>Packs and unpacks ".7z" archives with folders.</summary>
[HiddenFromLua]
public static class SevenZipUtility
{
    /// <summary>Maximum size after unpacking. No package of the game is larger, so a bigger archive is damaged or malicious.</summary>
    const long MaxUnpackedBytes = 32L << 30;

    /// <summary>Throws if the archive is damaged or would write outside the folder.</summary>
    public static void DeCompress(string from, string to) => Archives.Unpack7z(from, to, MaxUnpackedBytes);

    /// <summary>Only the tools that build packages use this.</summary>
    public static void Compress(string from, string to)
    {
        File.Delete(to);
        Archives.Pack7z(from, to);
    }
}

namespace Qelp
{
    /// <param name="inSize">Bytes read so far.</param>
    /// <param name="outSize">Bytes written so far.</param>
    public delegate void ProgressDelegate(long inSize, long outSize);

    /// <summary>Packs and unpacks single files in the ".lzma" format. Errors are logged; the target file then stays unchanged.</summary>
    [HiddenFromLua]
    public static class CompressUtility
    {
        public static void Compress(string inPath, string outPath, ProgressDelegate? progressDelegate = null) =>
            Write(outPath, newPath => Archives.PackLzma(inPath, newPath, ToCallback(progressDelegate)));

        public static void DeCompress(string inPath, string outPath, ProgressDelegate? progressDelegate = null) =>
            Write(outPath, newPath => Archives.UnpackLzma(inPath, newPath, progress: ToCallback(progressDelegate)));

        // Progress is reported on the background thread.
        [PublicApi] public static void CompressAsync(string inPath, string outPath, ProgressDelegate? progressDelegate = null) =>
            Background.Run(() => Compress(inPath, outPath, progressDelegate));
        [PublicApi] public static void DeCompressAsync(string inPath, string outPath, ProgressDelegate? progressDelegate = null) =>
            Background.Run(() => DeCompress(inPath, outPath, progressDelegate));

        static Action<long, long>? ToCallback(ProgressDelegate? progress) => progress is null ? null : (read, written) => progress(read, written);

        static void Write(string outPath, Action<string> work)
        {
            var newPath = outPath + ".new";
            try
            {
                work(newPath);
                SafeFiles.Replace(newPath, outPath);
            }
            catch (Exception failure)
            {
                LogBook.Error("{0}: {1}", outPath, failure.Message);
                File.Delete(newPath);
            }
        }
    }
}
