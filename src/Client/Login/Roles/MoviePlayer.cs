/// <summary>Would show a film over everything. This game has no player for films, so none ever begins.</summary>
public class MoviePlayer : SingletonMonobehaviour<MoviePlayer>
{
    [StandIn("films")] public bool isPlaying => false;

    /// <returns>Whether the film runs; only then the call at its end will come.</returns>
    [StandIn("films")] public bool Play(string name, Action? onComplete) => false;
    [StandIn("films")] public void Stop() { }
}
