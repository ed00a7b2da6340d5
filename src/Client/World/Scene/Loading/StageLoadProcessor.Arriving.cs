using Vexal.UI;

// Tasks that load the new map and inform the servers.
public partial class StageLoadProcessor
{
    public class LoadNewSceneTask(StageLoad.StageLoadCommand command) : StageLoadTask(command, 0.4f)
    {
        SceneWork? operation;

        public override void Begin()
        {
            AssetBundleUtility.Instance.Sync_LoadAll(GetAssetBundleNameByMapId(command.toMapId, command.toLineId));
            operation = SceneStore.Open(GetSceneName(command.toMapId, command.toLineId));
            // At the login the server selection may already be open.
            if (command.toMapId != LoginMap) CloseOthers(command.toMapId);
        }

        public override void Update() => (done, progress) = (operation!.Done, operation.Progress);

        public override void End()
        {
            if (!IsRoleMap(command.toMapId)) PlaceHero();
            StageLoad.Instance.BeginStage(command.toMapId, GetSceneName(command.toMapId, command.toLineId));
        }

        /// <summary>If placing the hero fails, the map is loaded without him.</summary>
        static void PlaceHero()
        {
            try { StageLoad.Instance.InitHero(); }
            catch (Exception failure)
            {
                var where = $"场景加载 InitHero 执行到: {StageLoad.Instance.initHeroStep}";
                LogBook.Exception(failure, where);
                ExceptionCatcher.ReportException(where, failure);
            }
        }
    }

    /// <summary>Waits until the server has prepared the map, and then reports that the client has loaded it.</summary>
    public class Wait0109Task(StageLoad.StageLoadCommand command) : StageLoadTask(command, 0.1f, 1)
    {
        public override void Update() => WaitFor(command.serverFlag0109 || command.isConnectionClosed);

        public override void End()
        {
            if (command.isConnectionClosed) return;
            StageLoadTimeOutCatcher.RecordProtocol(command.serverType, "0107", Clocks.Now);
            var loaded = new C0107_tagCInitMapOK { MapID = (ushort)command.toMapId };
            if (command.serverType == ServerType.CrossSever) GameNetSystem.Instance.SendToCrossServer(loaded);
            else if (command.serverType == ServerType.Main) GameNetSystem.Instance.SendInfo(loaded);
        }
    }

    /// <summary>During a login, waits until the login is complete.</summary>
    public class WaitLoginCompleteTask(StageLoad.StageLoadCommand command) : StageLoadTask(command, 0.2f, 2)
    {
        public override void Update() => WaitFor(!DTC0403_tagPlayerLoginLoadOK.neverLoginOk || command.isConnectionClosed);
    }

    public class PostProcessTask(StageLoad.StageLoadCommand command) : StageLoadTask(command, 0.1f)
    {
        public override void Begin()
        {
            StageLoad.Instance.BroadcastStageLoadEndEvent();
            SystemSetting.SetGameFps(SystemSetting.GetGameFps());
            done = true;
        }

        public override void End()
        {
            PackStore.Priority = LoadPriority.BelowNormal;
            GAMgr.Instance.DoReAdjustPos();
            GAMgr.Instance.ClearReJustActor();
            DebugEx.LogFormat("StageLoad => Load Scene : {0} Finished.", command.toMapId);
        }
    }

    /// <summary>Used when the scene stays, for example between floors. The map change has removed the pet, so it is created again.</summary>
    public class CreatePetTask(StageLoad.StageLoadCommand command) : StageLoadTask(command, 0)
    {
        public override void Begin()
        {
            if (PlayerDatas.Instance is { hero: { } hero, PlayerId: var ownerId }) StageLoad.CreatePet(hero, ownerId);
            done = true;
        }
    }

    /// <summary>The map's files are missing on this device, so the server moves the hero back to the first village.</summary>
    public class ReturnToNoviceVillageTask(StageLoad.StageLoadCommand command) : StageLoadTask(command, 0)
    {
        const byte AnyLine = 255;

        public override void Begin()
        {
            if (CrossServerUtility.IsCrossServer()) GameNetSystem.Instance.SendInfo(new CC003_tagCGForceQuitCrossState());
            else if (MapUtility.IsDungeon(PlayerDatas.Instance.baseData.MapID)) DungeonModel.Instance.ExitCurrentDungeon();
            else if (MapConfig.Get(MapIds.Village)?.BornPoints is [var spawnPoint, ..])
                MapTransferUtility.Send_WorldTransfer(MapIds.Village, new(spawnPoint.X, 0, spawnPoint.Y), MapTransferType.WorldTransport, AnyLine, 0);
            done = true;
        }
    }

    /// <summary>Waits until all tables are loaded.</summary>
    [PublicApi] public class WaitConfigInitedTask(StageLoad.StageLoadCommand command) : StageLoadTask(command, 0)
    {
        public override void Begin() => done = ConfigInitiator.done;
        public override void Update() => done = ConfigInitiator.done;
    }
}
