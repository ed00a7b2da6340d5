/// <summary>Measures the progress and speed of a group of downloads, at most once a second and only when a value is read.</summary> <param name="total">Returns the number of bytes downloaded so far.</param>
sealed class DownloadGauge(Func<long> total)
{
    const double MeasureInterval = 1;

    double? last;
    long reference, bytes;
    float speed;

    /// <summary>Downloaded bytes. This value and <see cref="Speed"/> stay unchanged while no download is running.</summary>
    internal long Bytes { get { UpdateSpeed(); return bytes; } }
    internal float Speed { get { UpdateSpeed(); return speed; } }
    internal bool IsRunning => last is not null;

    internal void Start() => (last, reference) = (Clocks.ExactReal, 0);
    internal void Stop() => last = null;
    internal void Clear() => (last, bytes) = (null, 0);

    internal void UpdateSpeed()
    {
        if (last is not { } before || Clocks.ExactReal - before is var seconds && seconds < MeasureInterval) return;
        long now = total();
        // The first measurement after a pause has no earlier value to compare with, so the speed is 0.
        speed = reference > 0 && now >= reference ? (float)((now - reference) / seconds) : 0;
        (bytes, reference, last) = (now, now, Clocks.ExactReal);
    }
}
