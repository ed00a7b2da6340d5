using Vexal.UI;

public partial class Launch
{
    /// <summary>Initialises the basic services: sound, settings, object pools, timers and network messages.</summary>
    public class InitSettingTask() : TimedLaunchTask(LaunchStage.None, 1, 0)
    {
        protected override void OnBegin()
        {
            ShaderUtility.InitGlobalParams();
            SoundPlayer.CreateSoundPlayer();
            SystemSetting.SetSoundVolume(SystemSetting.GetSoundVolume());
            SystemSetting.SetSoundEffect(SystemSetting.GetSoundEffect());
            SoundPlayer.Instance.PlayLoginMusic();
            SystemSetting.SetGameFps(SystemSetting.GetGameFps());
            // The frame rate is not limited while nothing is animated, so that the start is faster.
            SystemSetting.LetFPSUnLimit();
            NamedCalls.TryCall("DebugUtility.Init");
            NamedCalls.TryCall("DebugUtility.CreateDebugRoot");
            NamedCalls.TryCall("AutoLogin.Begin");
            GameObjectPoolManager.Instance.Owner.Name = "GameObjectPool";
            GameObjectPoolManager.Instance.Initialize();
            ExceptionCatcher.Init();
            ExceptionCatcher.Catch();
            GlobalTimeEvent.Instance.Begin();
            PackageRegedit.Init();
            Clock.Init();
            if (VersionConfig.Get().appId == TestAgent.ApplicationId) VexalGame.Instance.Owner.Add<TestAgent>();
            done = true;
        }

        protected override bool IsDone() => true;
    }

    /// <summary>Waits until the platform's SDK is initialised.</summary>
    public class SDKInitedTask() : TimedLaunchTask(LaunchStage.SDKInit, 1, 0.1f)
    {
        protected override void OnBegin() { }
        protected override bool IsDone() => SDKUtility.Instance.InitFinished;

        protected override void OnEnd()
        {
            RecordStep(LaunchStep.PlatformReady);
            DeviceUtility.GetCpuAndMemory(out int cpu, out int memory);
            LogBook.Info("获得机器信息：cpu {0}----内存 {1}", cpu, memory);
        }
    }

    /// <summary>Asks the publisher's server for a newer client. If there is one, the start waits for its download.</summary>
    public class GetVersionInfoTask() : TimedLaunchTask(LaunchStage.ClientVersion, 1)
    {
        protected override void OnBegin()
        {
            done = DeviceFacts.Identity == PlatformIdentity.WindowsEditor ? !InGameDownTestUtility.enable : VersionUtility.Instance.InIosAuditTime();
            if (!done) VersionUtility.Instance.RequestVersionCheck();
        }

        protected override bool IsDone() => VersionUtility.Instance.completed;
    }

    /// <summary>Starts loading all tables and waits for those that the login needs.</summary>
    public class ConfigInitTask() : TimedLaunchTask(LaunchStage.ConfigInit, 10)
    {
        protected override void OnBegin() => LaunchPostProcess.Instance.Begin();
        protected override bool IsDone() => ConfigInitiator.IsLoginConfigInited;
        protected override void OnEnd() => RecordStep(LaunchStep.TablesReady);
    }

    /// <summary>Prepares shaders, starts the scripts, and fades from the launch window to the login background.</summary>
    public class LaunchFadeOutTask() : TimedLaunchTask(LaunchStage.Complete, 1)
    {
        const float FadeSeconds = 0.5f;

        protected override void OnBegin()
        {
            duration = FadeSeconds;
            SystemSetting.SetGameFps(SystemSetting.GetGameFps());
            ShaderUtility.WarmUpAll();
            NamedCalls.TryCall("SpeechTranslate.RequestGetToken");
            WindowCenter.Instance.Open<LaunchBackGroundWin>(true);
            WindowCenter.Instance.Get<LaunchWin>()?.FadeOut();
            StartScripts();
        }

        /// <summary>Patches are loaded last, but before the features that they change have run.</summary>
        static void StartScripts()
        {
            try
            {
                ScriptsLoader.LoadPatch();
                LuaUtility.Init();
                TessikCallLua.LaunchStart();
                TessikCallLua.RegisterLuaEvent();
                TessikCallLua.ConfigInit();
            }
            catch (Exception failure) { LogBook.Exception(failure, "Start of the scripts"); }
        }

        protected override bool IsDone() => timer >= FadeSeconds;
    }

    /// <summary>Waits for some seconds.</summary>
    [PublicApi] public class WaitTask(float seconds) : LaunchTask
    {
        public override float expectTime { get; set; } = Math.Max(0.1f, seconds);
        public override void Begin() { }
        public override void End() { }

        public override void Update()
        {
            timer += Clocks.Step;
            done = timer >= expectTime;
        }
    }
}
