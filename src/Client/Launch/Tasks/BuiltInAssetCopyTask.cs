using Vexal.UI;

public partial class Launch
{
    /// <summary>Copies the launch window's assets to the asset folder, where updates can replace them, and opens the window.</summary>
    public class BuiltInAssetCopyTask : LaunchTask
    {
        static readonly string[] tables = ["Contact", "HelpInfo", "PriorBundle", "PriorLanguage", "ApkUpdateUrl", "InitialFunction"];
        static readonly string[] bundles =
        [
            "builtin_assetbundle", "builtin/musics", "builtin/prefabs", "builtin/sprites", "builtin/animationclips", "builtin/materials",
            "builtin/scriptableobjects", "builtin/font",
        ];

        static ResourcesPath Paths => ResourcesPath.Instance;
        string[] awaitedFiles = [];

        public override void Begin()
        {
            duration = Math.Max(0.1f, expectTime);
            switch (DeviceFacts.Identity)
            {
                case PlatformIdentity.Android when SDKUtility.builtinAssetCopyFinished: LogBook.Info("builtin资源已经拷贝过了"); break;
                case PlatformIdentity.Android: RequestPlatformCopy(); break;
                case PlatformIdentity.Ios when !VersionUtility.Instance.InIosAuditTime() && !SDKUtility.builtinAssetCopyFinished:
                case PlatformIdentity.WindowsPlayer: CopyFiles(); break;
            }
            done = awaitedFiles.Length == 0;
        }

        /// <summary>On Android only the platform can read the files of the package.</summary>
        void RequestPlatformCopy()
        {
            LogBook.Info("开始拷贝builtin资源");
            awaitedFiles = [.. bundles.SelectMany(pack => (string[])[pack, pack + ".manifest"]), .. tables.Select(table => $"config/{table}.txt")];
            foreach (var path in awaitedFiles) SDKUtility.Instance.CopyOneAsset(path);
        }

        /// <summary>
        /// After an update of the client all files are replaced. Otherwise only missing files are copied, because existing ones may be newer.
        /// </summary>
        static void CopyFiles()
        {
            bool updated = !SDKUtility.builtinAssetCopyFinished, whole = true;
            var files = new List<FileInfo>();
            foreach (var folder in (string[])["builtin", "config"])
                if (Directory.Exists(Paths.StreamingAssetPath + folder))
                    FileExtersion.GetAllDirectoryFileInfos(Paths.StreamingAssetPath + folder, files);
            foreach (var name in (string[])["builtin_assetbundle", "builtin_assetbundle.manifest"])
                if (new FileInfo(Paths.StreamingAssetPath + name) is { Exists: true } manifest) files.Add(manifest);
            // The copy of a table includes the rows of its parts, as a download does. Copied parts would add them again.
            files.RemoveAll(static file => TableText.IsPart(file.FullName));
            foreach (var file in files)
            {
                var target = GetCopyPath(file);
                if (!updated && File.Exists(target)) continue;
                // If the copy fails, the game uses the package's own file and tries again at the next start.
                if (!Copy(file, target)) whole = false;
            }
            if (whole) SaveCopiedVersion();
        }

        static void SaveCopiedVersion() => LocalSave.SetString(SDKUtility.CopiedVersionKey, VersionConfig.Get().version);

        /// <summary>The version is saved only if all files have arrived. Otherwise the copy is repeated at the next start.</summary>
        public override void Update()
        {
            if (done) return;
            bool arrived = awaitedFiles.All(HasArrived);
            if (timer > duration && (arrived || timer > outTime))
            {
                done = true;
                if (arrived) SaveCopiedVersion();
            }
            timer += Clocks.Step;
        }

        /// <summary>True if the copy exists. Its size is compared with the original if that can be read.</summary>
        static bool HasArrived(string path)
        {
            var (fileInfo, copy) = (new FileInfo(Paths.StreamingAssetPath + path), new FileInfo(Paths.ExternalStorePath + path));
            return copy.Exists && (!fileInfo.Exists || fileInfo.Length == copy.Length);
        }

        public override void End()
        {
            AssetBundleUtility.Instance.InitBuiltInAsset();
            ConfigInitiator.SyncInit();
            if (WindowCenter.Instance.GetAll().Count > 0) WindowCenter.Instance.DestoryWinsByStage(WindowCenter.WindowStage.Launch);
            WindowCenter.Instance.OpenFromLocal<LaunchWin>();
            Language.InitDefaultLanguage();
            SDKUtility.Instance.AFTrackEvent("BuiltInAssetCopy");
        }
    }
}
