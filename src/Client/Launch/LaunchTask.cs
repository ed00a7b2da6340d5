public partial class Launch
{
    /// <summary>A task of the game's start. Begin is called once, Update in each frame until the task is done, then End.</summary>
    public abstract class LaunchTask
    {
        bool hasBegun, exceptionReported;

        public float timer { get; protected set; }
        /// <summary>Seconds that the task takes in the progress bar.</summary>
        public float duration { get; protected set; }
        public bool done { get; protected set; }
        /// <summary>Seconds after which a timeout is reported. The task continues.</summary>
        public float outTime { get; protected set; } = 15;
        /// <summary>Duration at the last start, in seconds.</summary>
        public virtual float expectTime { get; set; }

        public abstract void Begin();
        public abstract void Update();
        public abstract void End();

        /// <summary>Runs one frame of the task. Returns true if it is done.</summary>
        internal bool Run()
        {
            if (!hasBegun) Guard(Begin);
            hasBegun = true;
            Guard(Update);
            if (done) Guard(End);
            return done;
        }

        /// <summary>
        /// Logs exceptions. A failed update is repeated in the next frame; a failed begin or end is skipped, so that the start can continue.
        /// </summary>
        void Guard(Action action)
        {
            try { action(); }
            catch (Exception failure) { LogBook.Exception(failure, $"{GetType().Name}.{action.Method.Name}"); }
        }

        /// <summary>Path to which a file of the program's package is copied.</summary>
        protected static string GetCopyPath(FileInfo file) =>
            ResourcesPath.Instance.ExternalStorePath + FileExtersion.GetFileRelativePath(ResourcesPath.Instance.StreamingAssetPath, file.FullName);

        /// <summary>Returns false if the file could not be copied. The target then stays as it was, even if the disk is full.</summary>
        protected static bool Copy(FileInfo file, string target)
        {
            var unfinished = target + ".new";
            try
            {
                FileExtersion.MakeSureDirectory(target);
                File.WriteAllBytes(unfinished, TableText.ReadBytes(file.FullName));
                SafeFiles.Replace(unfinished, target);
                return true;
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                LogBook.Error("{0}: {1}", file.Name, failure.Message);
                if (File.Exists(unfinished)) File.Delete(unfinished);
                return false;
            }
        }

        /// <summary>Numbers of the steps in the statistics service.</summary>
        protected enum LaunchStep { PlatformReady = 1, AssetCheck, TablesReady }

        /// <summary>Reports to the statistics service how far the player's start has come.</summary>
        protected static void RecordStep(LaunchStep step)
        {
            OperationLogCollect.Instance.RecordLauchEvent((int)step);
            OperationLogCollect.Instance.RecordEvent((int)step);
        }

        protected void ExceptionReport()
        {
            if (exceptionReported || done || timer <= outTime) return;
            exceptionReported = true;
            ExceptionCatcher.ReportException("游戏启动执行超时!", $"任务：{GetType().Name};网络状态：{DeviceFacts.Reach}");
            LogBook.Warning("{0} takes longer than {1} seconds", GetType().Name, outTime);
        }
    }

    /// <summary>A task that saves its duration and reports its end.</summary>
    /// <param name="stage">Stage whose text the player sees; None keeps the old text.</param>
    /// <param name="usual">Expected seconds at the first start.</param>
    /// <param name="shortest">Minimum seconds in the progress bar.</param>
    public abstract class TimedLaunchTask(LaunchStage stage, float usual, float shortest = 0.5f) : LaunchTask
    {
        string Name => GetType().Name;

        public override float expectTime { get => LocalSave.GetFloat(Name + "_ExpectTime", usual); set => LocalSave.SetFloat(Name + "_ExpectTime", value); }

        public sealed override void Begin()
        {
            if (stage != LaunchStage.None) m_CurrentStage = stage;
            duration = Math.Max(shortest, expectTime);
            OnBegin();
        }

        public override void Update()
        {
            if (done) return;
            timer += Clocks.Step;
            done = IsDone();
            ExceptionReport();
        }

        public sealed override void End()
        {
            expectTime = timer;
            LogBook.Info("{0}执行时长：{1}；", Name, timer);
            OnEnd();
            SDKUtility.Instance.AFTrackEvent(Name.Replace("Task", ""));
        }

        protected abstract void OnBegin();
        /// <summary>Called in each frame until it returns true.</summary>
        protected abstract bool IsDone();
        protected virtual void OnEnd() { }
    }
}
