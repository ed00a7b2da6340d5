/// <summary>Placeholder for a movie player. This client can't play movies, so none ever starts.</summary>
public class MoviePlayer : SingletonMonobehaviour<MoviePlayer>
{
    [StandIn("never", Why = "nothing here plays films")] public bool isPlaying => false;

    /// <returns>True if the movie has started. Only then <c>onComplete</c> will be called.</returns>
    [StandIn("never", Why = "nothing here plays films")] public bool Play(string name, Action? onComplete) => false;
    [StandIn("never", Why = "nothing here plays films")] public void Stop() { }
}
