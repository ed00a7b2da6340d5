/// <summary>Measures the progress and speed of a group of downloads, at most once a second and only when a value is read.</summary>
/// <param name="total">Returns the number of bytes downloaded so far.</param>
sealed class DownloadGauge(Func<long> total)
{
    const double MeasureInterval = 1;

    double? lastTime;
    long lastBytes, bytes;
    float speed;

    /// <summary>Downloaded bytes. This value and <see cref="Speed"/> stay unchanged while no download is running.</summary>
    internal long Bytes { get { UpdateSpeed(); return bytes; } }
    internal float Speed { get { UpdateSpeed(); return speed; } }
    internal bool IsRunning => lastTime is not null;

    internal void Start() => (lastTime, lastBytes) = (Clocks.ExactReal, 0);
    internal void Stop() => lastTime = null;
    internal void Clear() => (lastTime, bytes) = (null, 0);

    internal void UpdateSpeed()
    {
        if (lastTime is not { } previousTime || Clocks.ExactReal - previousTime is var seconds && seconds < MeasureInterval) return;
        long now = total();
        // The first measurement after a pause has no earlier value to compare with, so the speed is 0.
        speed = lastBytes > 0 && now >= lastBytes ? (float)((now - lastBytes) / seconds) : 0;
        (bytes, lastBytes, lastTime) = (now, now, Clocks.ExactReal);
    }
}
