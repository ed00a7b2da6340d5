public partial class Launch
{
    /// <summary>Unpacks the archives that come with the package, once for each version.</summary>
    public class AssetDecompressTask() : TimedLaunchTask(LaunchStage.AssetDecompress, 5)
    {
        const float SecondsAfterUnpacking = 2;
        DecompressProgress? deCompressProgress;
        float waitTimer;

        /// <summary>A constant, because later starts have nothing to unpack and would save a wrong duration.</summary>
        public override float expectTime { get => 5; set { } }

        protected override void OnBegin()
        {
            done = AssetDeCompressTask.assetDeCompressCompleted;
            if (!done) deCompressProgress = AssetDeCompressTask.DecompressAync(ResourcesPath.Instance.ExternalStorePath);
        }

        protected override bool IsDone()
        {
            if (!deCompressProgress!.done) return false;
            waitTimer += Clocks.Step;
            return waitTimer > SecondsAfterUnpacking;
        }

        protected override void OnEnd()
        {
            // The archives are kept if one of them failed, because no other copy of their files exists.
            if (deCompressProgress is { hasSucceeded: false }) return;
            AssetDeCompressTask.assetDeCompressVersion = VersionConfig.Get().version;
            AssetDeCompressTask.Delete7zFiles(ResourcesPath.Instance.ExternalStorePath);
        }
    }

    /// <summary>Compares the files on this device with the resource server's list.</summary>
    public class CheckAssetValidTask() : TimedLaunchTask(LaunchStage.CheckAsset, 3)
    {
        protected override void OnBegin()
        {
            ServerListCenter.Instance.RequestJumpUrl();
            RecordStep(LaunchStep.AssetCheck);
            done = !VersionUtility.Instance.NeedDownAsset();
            if (!done) AssetVersionUtility.GetAssetVersionFile();
            else if (DeviceFacts.Identity == PlatformIdentity.WindowsEditor) ScriptsLoader.InitLocalPatchAsset();
        }

        protected override bool IsDone() => AssetVersionUtility.checkAssetCompleted;
        protected override void OnEnd() => GameNotice.OpenGameNotice();
    }

    /// <summary>Downloads the files without which the game can't start. The remaining files are downloaded during the game.</summary>
    public class DownLoadAssetTask : TimedLaunchTask
    {
        public DownLoadAssetTask() : base(LaunchStage.DownLoad, 3) => outTime = 9999;

        protected override void OnBegin()
        {
            done = IsDone();
            if (!done) AssetVersionUtility.BeginDownLoadTask(true);
        }

        protected override bool IsDone() => AssetVersionUtility.priorAssetDownLoadDone;
        protected override void OnEnd() { if (!AssetVersionUtility.unPriorAssetDownLoadDone) AssetVersionUtility.BeginDownLoadTask(false); }
    }

    /// <summary>Reads the list of asset bundles and loads those of the windows.</summary>
    public class AssetBundleInitTask() : TimedLaunchTask(LaunchStage.AssetBundleInit, 1)
    {
        protected override void OnBegin() => VexalGame.Instance.StartRoutine(AssetBundleUtility.Instance.Initialize());
        protected override bool IsDone() => AssetBundleUtility.Instance.initialized;
        protected override void OnEnd() => UILoader.LoadWindowAsync("LaunchBackGroundWin");
    }
}
