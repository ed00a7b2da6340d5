/// <summary>Would show a film over everything. This game has no player for films, so none ever begins.</summary>
public class MoviePlayer : SingletonMonobehaviour<MoviePlayer>
{
    [StandIn("never", Why = "nothing here plays films")] public bool isPlaying => false;

    /// <returns>Whether the film runs; only then the call at its end will come.</returns>
    [StandIn("never", Why = "nothing here plays films")] public bool Play(string name, Action? onComplete) => false;
    [StandIn("never", Why = "nothing here plays films")] public void Stop() { }
}
