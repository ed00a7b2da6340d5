public partial class Launch
{
    /// <summary>Unpacks the archives that came with the package, once a version.</summary>
    public class AssetDecompressTask() : TimedLaunchTask(LaunchStage.AssetDecompress, 5)
    {
        const float Rest = 2;
        DecompressProgress? deCompressProgress;
        float waitTimer;

        /// <summary>Always the same: later starts have nothing to unpack and would tell nothing about the first.</summary>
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
            return waitTimer > Rest;
        }

        protected override void OnEnd()
        {
            // An archive that could not be unpacked is all there is of its files.
            if (deCompressProgress is { succeeded: false }) return;
            AssetDeCompressTask.assetDeCompressVersion = VersionConfig.Get().version;
            AssetDeCompressTask.Delete7zFiles(ResourcesPath.Instance.ExternalStorePath);
        }
    }

    /// <summary>Compares the files on this device with the list of the resource server.</summary>
    public class CheckAssetValidTask() : TimedLaunchTask(LaunchStage.CheckAsset, 3)
    {
        protected override void OnBegin()
        {
            ServerListCenter.Instance.RequestJumpUrl();
            RecordStep(2);
            done = !VersionUtility.Instance.NeedDownAsset();
            if (!done) AssetVersionUtility.GetAssetVersionFile();
            else if (DeviceFacts.Identity == PlatformIdentity.WindowsEditor) ScriptsLoader.InitLocalPatchAsset();
        }

        protected override bool IsDone() => AssetVersionUtility.checkAssetCompleted;
        protected override void OnEnd() => GameNotice.OpenGameNotice();
    }

    /// <summary>Fetches what the game cannot begin without, and leaves the rest to the time while it is played.</summary>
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

    /// <summary>Reads which packs there are, and opens those of the windows.</summary>
    public class AssetBundleInitTask() : TimedLaunchTask(LaunchStage.AssetBundleInit, 1)
    {
        protected override void OnBegin() => VexalGame.Instance.StartRoutine(AssetBundleUtility.Instance.Initialize());
        protected override bool IsDone() => AssetBundleUtility.Instance.initialized;
        protected override void OnEnd() => UILoader.LoadWindowAsync("LaunchBackGroundWin");
    }
}
