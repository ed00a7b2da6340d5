/// <summary>Players who are not there make a new server look lively.</summary>
[StandIn("players who are not there")]
public partial class FakePlayerManager : Singleton<FakePlayerManager>
{
    /// <summary>They come and go.</summary>
    public bool Start { get; set; }
    public void Update() { }
    public void UnInit() { }
}
