public partial class Launch
{
    /// <summary>One step of the start-up. It begins, steps once a frame until it is done, and ends.</summary>
    public abstract class LaunchTask
    {
        bool begun, exceptionReported;

        public float timer { get; protected set; }
        /// <summary>Seconds that its part of the bar takes.</summary>
        public float duration { get; protected set; }
        public bool done { get; protected set; }
        /// <summary>Seconds after which somebody should look what is wrong. The task goes on.</summary>
        public float outTime { get; protected set; } = 15;
        /// <summary>How long it took the last time.</summary>
        public virtual float expectTime { get; set; }

        public abstract void Begin();
        public abstract void Update();
        public abstract void End();

        /// <summary>One frame of it; true when it was the last.</summary>
        internal bool Run()
        {
            if (!begun) Guard(Begin);
            begun = true;
            Guard(Update);
            if (done) Guard(End);
            return done;
        }

        /// <summary>What fails is tried again in the next frame or left out; the start goes on.</summary>
        void Guard(Action act)
        {
            try { act(); }
            catch (Exception failure) { LogBook.Exception(failure, $"{GetType().Name}.{act.Method.Name}"); }
        }

        /// <summary>Where a file of the program's package lies once it is copied.</summary>
        protected static string TargetOf(FileInfo file) =>
            ResourcesPath.Instance.ExternalStorePath + FileExtersion.GetFileRelativePath(ResourcesPath.Instance.StreamingAssetPath, file.FullName);

        /// <summary>False when the file did not get there.</summary>
        protected static bool Copy(FileInfo file, string target)
        {
            try
            {
                FileExtersion.MakeSureDirectory(target);
                file.CopyTo(target, overwrite: true);
                return true;
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                LogBook.Error("{0}: {1}", file.Name, failure.Message);
                return false;
            }
        }

        /// <summary>How far players come at their start is counted.</summary>
        protected static void RecordStep(int step)
        {
            OperationLogCollect.Instance.RecordLauchEvent(step);
            OperationLogCollect.Instance.RecordEvent(step);
        }

        protected void ExceptionReport()
        {
            if (exceptionReported || done || timer <= outTime) return;
            exceptionReported = true;
            ExceptionCatcher.ReportException("游戏启动执行超时!", $"任务：{GetType().Name};网络状态：{DeviceFacts.Reach}");
            LogBook.Warning("{0} takes longer than {1} seconds", GetType().Name, outTime);
        }
    }

    /// <summary>A step that remembers how long it takes, and says so at its end.</summary>
    /// <param name="stage">What the player reads meanwhile; none leaves what he reads.</param>
    /// <param name="usual">Seconds, before the first start has measured it.</param>
    /// <param name="shortest">Of its part of the bar.</param>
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
        /// <summary>Asked once a frame.</summary>
        protected abstract bool IsDone();
        protected virtual void OnEnd() { }
    }
}
