/// <summary>How much of a set of files is here, and how fast the rest comes. Measured once a second at most, when somebody looks.</summary>
/// <param name="total">Bytes that are here now.</param>
sealed class DownloadGauge(Func<long> total)
{
    const double Every = 1;

    double? last;
    long reference, bytes;
    float speed;

    /// <summary>Both keep their value while nothing is under way.</summary>
    internal long Bytes { get { Measure(); return bytes; } }
    internal float Speed { get { Measure(); return speed; } }
    internal bool Runs => last is not null;

    internal void Start() => (last, reference) = (Clocks.ExactReal, 0);
    internal void Stop() => last = null;
    internal void Clear() => (last, bytes) = (null, 0);

    internal void Measure()
    {
        if (last is not { } before || Clocks.ExactReal - before is var seconds && seconds < Every) return;
        long now = total();
        // The first measure after a pause has nothing to compare with.
        speed = reference > 0 && now >= reference ? (float)((now - reference) / seconds) : 0;
        (bytes, reference, last) = (now, now, Clocks.ExactReal);
    }
}
