using Vexal.UI;

// Tasks that clean up the old map.
public partial class StageLoadProcessor
{
    /// <summary>Raises the event for the start of loading, and opens the loading window.</summary>
    public class PreProcessTask(StageLoad.StageLoadCommand command) : StageLoadTask(command, 0.1f)
    {
        public override void Begin()
        {
            SystemSetting.LowerFrameRate();
            PackStore.Priority = LoadPriority.High;
            StageLoad.Instance.BroadcastStageLoadStartEvent(command.fromMapId);
            if (IsRoleMap(command.toMapId)) RunSafely("主角回收", ReleaseHero);
            RunSafely("场景加载 Step3", OpenLoadingWindow);
            done = true;
        }

        static void RunSafely(string step, Action act)
        {
            try { act(); }
            catch (Exception failure)
            {
                LogBook.Exception(failure, step);
                ExceptionCatcher.ReportException(step, failure);
            }
        }

        /// <summary>Removes the hero when the client returns to the login or the hero selection.</summary>
        static void ReleaseHero()
        {
            var data = PlayerDatas.Instance;
            if (data.hero is not { } hero) return;
            hero.Behaviour.StopHandupAI(true);
            GAMgr.Instance.ServerDie(data.PlayerId);
            GAMgr.Instance.Release(hero);
            data.hero = null;
        }

        void OpenLoadingWindow()
        {
            var windows = WindowCenter.Instance;
            windows.DestoryWinsByStage(command.toMapId switch
            {
                LoginMap => WindowCenter.WindowStage.Launch,
                CreateRoleMap or SelectRoleMap => WindowCenter.WindowStage.Login,
                _ => WindowCenter.WindowStage.SelectRole,
            });
            CloseOthers(command.toMapId);
            if (IsRoleMap(command.toMapId))
            {
                if (!windows.IsOpen<LaunchBackGroundWin>()) windows.Open<LaunchBackGroundWin>(forceSync: true);
                // The player can already type while the login's scene is loading.
                if (command.toMapId == LoginMap) LoginStage.OpenLogin();
                return;
            }
            if (windows.IsOpen<LoadingWin>()) return;
            LoadingWin.targetMapResId = GetResources(command.toMapId, MapUtility.GetLineId(command.toMapId, command.toLineId))?.ID ?? 0;
            windows.Open<LoadingWin>(forceSync: true);
        }
    }

    /// <summary>Closes all windows except the loading window.</summary>
    static void CloseOthers(int mapId)
    {
        if (IsRoleMap(mapId)) WindowCenter.Instance.CloseOthers<LaunchBackGroundWin>();
        else WindowCenter.Instance.CloseOthers<LoadingWin>();
    }

    public class WaitSecondsTask(StageLoad.StageLoadCommand command, float duration) : StageLoadTask(command, 0, duration)
    {
        public override void Update()
        {
            timer += Clocks.Step;
            if (timer > duration) done = true; else progress = timer / duration;
        }
    }

    /// <summary>Ends the old stage and unloads assets that aren't needed any more.</summary>
    public class UnLoadAndGCTask(StageLoad.StageLoadCommand command) : StageLoadTask(command, 0.2f)
    {
        /// <summary>Asset pack that several maps share.</summary>
        const string OpeningScene = "maps/map000_xsdt";

        PackWork<object>? unloadUnUsedOperation;

        public override void Begin()
        {
            StageLoad.Instance.currentStage?.UnInitialize();
            unloadUnUsedOperation = PackStore.FreeUnused();
            if (command.exitClientMap)
            {
                ClientDungeonStageUtility.RequestExitClientDungeon();
                MapTransferUtility.Instance.Clear();
            }
            if (command.refreshPlayerDatas) GameNetSystem.Instance.SendInfo(new CA108_tagCMRefreshMainServerRole());
        }

        public override void Update()
        {
            done = unloadUnUsedOperation!.Done;
            if (done) progress = 1;
        }

        public override void End()
        {
            Unload(OpeningScene);
            Unload(GetAssetBundleNameByMapId(command.fromMapId, command.fromLineId));
            PackStore.FreeUnused();
        }

        static void Unload(string pack)
        {
            if (pack != "" && AssetBundleUtility.Instance.JudgeExistAssetBundle(pack))
                AssetBundleUtility.Instance.UnloadAssetBundle(pack, true, false);
        }
    }

    /// <summary>Loads an empty scene, so that the old and the new scene aren't in memory together.</summary>
    public class LoadEmptyTask(StageLoad.StageLoadCommand command) : StageLoadTask(command, 0.2f, 0.1f)
    {
        public override void Begin() => SceneStore.OpenEmpty();

        public override void Update()
        {
            timer += Clocks.Step;
            if (timer > duration) (done, progress) = (true, timer / duration);
        }
    }
}
