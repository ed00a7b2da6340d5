using Vexal.UI;

// The tasks that bring the new map and tell the servers.
public partial class StageLoadProcessor
{
    public class LoadNewSceneTask(StageLoad.StageLoadCommand command) : StageLoadTask(command, 0.4f)
    {
        SceneWork? operation;

        public override void Begin()
        {
            AssetBundleUtility.Instance.Sync_LoadAll(GetAssetBundleNameByMapId(command.toMapId, command.toLineId));
            operation = SceneStore.Open(SceneOf(command.toMapId, command.toLineId));
            // At the login the player may be about to choose his server.
            if (command.toMapId != LoginMap) CloseOthers(command.toMapId);
        }

        public override void Update() => (done, progress) = (operation!.Done, operation.Progress);

        public override void End()
        {
            if (!IsRoleMap(command.toMapId)) PlaceHero();
            StageLoad.Instance.BeginStage(command.toMapId, SceneOf(command.toMapId, command.toLineId));
        }

        /// <summary>A map without its hero is better than none.</summary>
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

    /// <summary>Until the server has the map ready; then it hears that the client has it too.</summary>
    public class Wait0109Task(StageLoad.StageLoadCommand command) : StageLoadTask(command, 0.1f, 1)
    {
        public override void Update() => WaitFor(command.serverFlag0109 || command.orphaned);

        public override void End()
        {
            if (command.orphaned) return;
            StageLoadTimeOutCatcher.RecordProtocol(command.serverType, "0107", Clocks.Device);
            var loaded = new C0107_tagCInitMapOK { MapID = (ushort)command.toMapId };
            if (command.serverType == ServerType.CrossSever) GameNetSystem.Instance.SendToCrossServer(loaded);
            else if (command.serverType == ServerType.Main) GameNetSystem.Instance.SendInfo(loaded);
        }
    }

    /// <summary>During a login, until the hero stands in the world.</summary>
    public class WaitLoginCompleteTask(StageLoad.StageLoadCommand command) : StageLoadTask(command, 0.2f, 2)
    {
        public override void Update() => WaitFor(!DTC0403_tagPlayerLoginLoadOK.neverLoginOk || command.orphaned);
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

    /// <summary>The scene stays, as between the floors of a house: the map change has removed the pet, and no new scene calls it.</summary>
    public class CallPetTask(StageLoad.StageLoadCommand command) : StageLoadTask(command, 0)
    {
        public override void Begin()
        {
            if (PlayerDatas.Instance is { hero: { } hero, PlayerId: var master }) StageLoad.CallPet(hero, master);
            done = true;
        }
    }

    /// <summary>The map's files are not on this device: the server takes the hero to where he can go on.</summary>
    public class ReturnToNoviceVillageTask(StageLoad.StageLoadCommand command) : StageLoadTask(command, 0)
    {
        const byte AnyLine = 255;

        public override void Begin()
        {
            if (CrossServerUtility.IsCrossServer()) GameNetSystem.Instance.SendInfo(new CC003_tagCGForceQuitCrossState());
            else if (MapUtility.IsDungeon(PlayerDatas.Instance.baseData.MapID)) DungeonModel.Instance.ExitCurrentDungeon();
            else if (MapConfig.Get(MapIds.Village)?.BornPoints is [var born, ..])
                MapTransferUtility.Send_WorldTransfer(MapIds.Village, new(born.X, 0, born.Y), MapTransferType.WorldTransport, AnyLine, 0);
            done = true;
        }
    }

    /// <summary>For whoever needs all tables on the other side.</summary>
    public class WaitConfigInitedTask(StageLoad.StageLoadCommand command) : StageLoadTask(command, 0)
    {
        public override void Begin() => done = ConfigInitiator.done;
        public override void Update() => done = ConfigInitiator.done;
    }
}
