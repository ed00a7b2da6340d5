/// <summary>Every change of the scene goes through here, one after another.</summary>
public partial class StageLoad : SingletonMonobehaviour<StageLoad>
{
    /// <summary>One request to load a map.</summary>
    public struct StageLoadCommand
    {
        public int fromMapId, fromLineId, toMapId, toLineId;
        public bool needEmpty;
        public ServerType serverType;
        public bool isClientLoadMap, needLoadResource, refreshPlayerDatas, exitClientMap, serverFlag0109;
    }

    bool server0109Ok_Main, server0109Ok_CrossServer;

    public Stage? currentStage { get; set; }

    /// <summary>After each load, when the new stage is in its place.</summary>
    public event Action? onStageLoadFinish;
    internal void LoadFinished() => Signals.RaiseEach(onStageLoadFinish);

    public void PushSceneLoadCommand(StageLoadCommand command) { }

    /// <summary>The server has the map ready for which that connection waits.</summary>
    public bool IsServerPrepareOk(ServerType serverType) => serverType switch
    {
        ServerType.Main => server0109Ok_Main,
        ServerType.CrossSever => server0109Ok_CrossServer,
        _ => false,
    };

    public void UpdateServerFlag(ServerType serverType, bool ok)
    {
        if (serverType == ServerType.Main) server0109Ok_Main = ok;
        else if (serverType == ServerType.CrossSever) server0109Ok_CrossServer = ok;
    }
    public bool isLoading { get; set; }
    public Stage.E_StageType stageType => Stage.E_StageType.MainCity;
}
