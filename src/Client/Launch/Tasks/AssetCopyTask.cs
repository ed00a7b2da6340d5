public partial class Launch
{
    /// <summary>Copies the package's assets to the asset folder, so that only newer files have to be downloaded.</summary>
    public class AssetCopyTask : TimedLaunchTask
    {
        readonly Queue<FileInfo> copyTasks = [];

        public AssetCopyTask() : base(LaunchStage.AssetCopy, 70) => outTime = 50;

        static bool IsCopiedByPlatform => DeviceFacts.Identity == PlatformIdentity.Android;
        static ResourcesPath Paths => ResourcesPath.Instance;

        protected override void OnBegin()
        {
            done = VersionConfig.Get().assetAccess == InstalledAsset.NullAsset || !IsCopiedByPlatform
                && VersionUtility.Instance.versionInfo is not { downAsset: 1 }
                || SDKUtility.Instance.AssetCopyFinished && DeviceFacts.Identity != PlatformIdentity.WindowsPlayer;
            if (done) return;
            if (IsCopiedByPlatform) { SDKUtility.Instance.CopyAsset(); return; }
            var files = new List<FileInfo>();
            FileExtersion.GetAllDirectoryFileInfos(Paths.StreamingAssetPath, files);
            foreach (var file in files) if (!File.Exists(GetCopyPath(file))) copyTasks.Enqueue(file);
            done = copyTasks.Count == 0;
        }

        /// <summary>Copies one file in each frame.</summary>
        protected override bool IsDone()
        {
            if (IsCopiedByPlatform) return SDKUtility.Instance.AssetCopyFinished;
            if (!copyTasks.TryDequeue(out var file)) return true;
            LogBook.Info("拷贝文件：{0}", file.Name);
            // If the copy fails, the later check of the assets downloads the file.
            Copy(file, GetCopyPath(file));
            return false;
        }
    }
}
