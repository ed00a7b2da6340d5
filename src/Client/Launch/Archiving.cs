/// <summary>".7z" archives with their folders.</summary>
[NoScripts]
public static class SevenZipUtility
{
    /// <summary>More than any package holds: an archive that grows beyond it is no honest one.</summary>
    const long Limit = 32L << 30;

    /// <summary>Throws for an archive that is damaged, or would write outside the folder.</summary>
    public static void DeCompress(string from, string to) => Archives.Unpack7z(from, to, Limit);

    /// <summary>For whoever makes packages.</summary>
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

    /// <summary>Single files in the ".lzma" format. What went wrong stands in the log, and the target stays as it was.</summary>
    [NoScripts]
    public static class CompressUtility
    {
        public static void Compress(string inPath, string outPath, ProgressDelegate? progressDelegate = null) =>
            Write(outPath, beside => Archives.PackLzma(inPath, beside, Told(progressDelegate)));

        public static void DeCompress(string inPath, string outPath, ProgressDelegate? progressDelegate = null) =>
            Write(outPath, beside => Archives.UnpackLzma(inPath, beside, progress: Told(progressDelegate)));

        // The progress is told on the thread that works.
        [Spare] public static void CompressAsync(string inPath, string outPath, ProgressDelegate? progressDelegate = null) =>
            Background.Run(() => Compress(inPath, outPath, progressDelegate));
        [Spare] public static void DeCompressAsync(string inPath, string outPath, ProgressDelegate? progressDelegate = null) =>
            Background.Run(() => DeCompress(inPath, outPath, progressDelegate));

        static Action<long, long>? Told(ProgressDelegate? progress) => progress is null ? null : (read, written) => progress(read, written);

        static void Write(string outPath, Action<string> work)
        {
            var beside = outPath + ".new";
            try
            {
                work(beside);
                SafeFiles.Replace(beside, outPath);
            }
            catch (Exception failure)
            {
                LogBook.Error("{0}: {1}", outPath, failure.Message);
                File.Delete(beside);
            }
        }
    }
}
