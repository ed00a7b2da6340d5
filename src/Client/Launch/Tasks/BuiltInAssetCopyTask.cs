using Vexal.UI;

public partial class Launch
{
    /// <summary>Puts what the launch window needs into the store, where newer versions of it will lie, and opens the window.</summary>
    public class BuiltInAssetCopyTask : LaunchTask
    {
        static readonly string[] tables = ["Contact", "HelpInfo", "PriorBundle", "PriorLanguage", "ApkUpdateUrl", "InitialFunction"];
        static readonly string[] packs =
        [
            "builtin_assetbundle", "builtin/musics", "builtin/prefabs", "builtin/sprites", "builtin/animationclips", "builtin/materials",
            "builtin/scriptableobjects", "builtin/font",
        ];

        static ResourcesPath Paths => ResourcesPath.Instance;
        string[] awaited = [];

        public override void Begin()
        {
            duration = Math.Max(0.1f, expectTime);
            switch (DeviceFacts.Identity)
            {
                case PlatformIdentity.Android when SDKUtility.builtinAssetCopyFinished: LogBook.Info("builtin资源已经拷贝过了"); break;
                case PlatformIdentity.Android: AskThePlatform(); break;
                case PlatformIdentity.Ios when !VersionUtility.Instance.InIosAuditTime() && !SDKUtility.builtinAssetCopyFinished:
                case PlatformIdentity.WindowsPlayer: CopyFiles(); break;
            }
            done = awaited.Length == 0;
        }

        /// <summary>The files of a phone's package can only be read by its own system.</summary>
        void AskThePlatform()
        {
            LogBook.Info("开始拷贝builtin资源");
            awaited = [.. packs.SelectMany(pack => (string[])[pack, pack + ".manifest"]), .. tables.Select(table => $"config/{table}.txt")];
            foreach (var path in awaited) SDKUtility.Instance.CopyOneAsset(path);
        }

        /// <summary>After an update all of it is replaced; else only what is missing, because the store may hold newer files.</summary>
        static void CopyFiles()
        {
            bool updated = !SDKUtility.builtinAssetCopyFinished, whole = true;
            var files = new List<FileInfo>();
            foreach (var folder in (string[])["builtin", "config"])
                if (Directory.Exists(Paths.StreamingAssetPath + folder)) FileExtersion.GetAllDirectoryFileInfos(Paths.StreamingAssetPath + folder, files);
            foreach (var name in (string[])["builtin_assetbundle", "builtin_assetbundle.manifest"])
                if (new FileInfo(Paths.StreamingAssetPath + name) is { Exists: true } manifest) files.Add(manifest);
            foreach (var file in files)
            {
                var target = TargetOf(file);
                if (!updated && File.Exists(target)) continue;
                // Without its copy the package's own file serves; the next start tries again.
                if (!Copy(file, target)) whole = false;
            }
            if (whole) Remember();
        }

        static void Remember() => LocalSave.SetString(SDKUtility.CopiedVersion, VersionConfig.Get().version);

        /// <summary>Only a copy that has arrived is remembered; what never comes is asked for again at the next start.</summary>
        public override void Update()
        {
            if (done) return;
            bool arrived = awaited.All(Arrived);
            if (timer > duration && (arrived || timer > outTime))
            {
                done = true;
                if (arrived) Remember();
            }
            timer += Clocks.Step;
        }

        /// <summary>As long as the package's own file, where that can be looked at.</summary>
        static bool Arrived(string path)
        {
            var (own, copy) = (new FileInfo(Paths.StreamingAssetPath + path), new FileInfo(Paths.ExternalStorePath + path));
            return copy.Exists && (!own.Exists || own.Length == copy.Length);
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
