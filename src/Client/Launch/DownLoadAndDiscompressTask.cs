/// <summary>Fetches what the game needs before it begins.</summary>
public partial class DownLoadAndDiscompressTask : Singleton<DownLoadAndDiscompressTask>
{
    public void Prepare(List<AssetVersion> tasks, Action? downLoadOk) { }
}
