/// <summary>Loads all tables while the player logs in, a few at a time, on other threads.</summary>
[HiddenFromLua]
public static class ConfigInitiator
{
    /// <summary>Table name → method to call on the main thread once the table is loaded.</summary>
    internal static readonly Dictionary<string, string> hooks = new()
    {
        ["Item"] = "ItemConfig.GemItemInit",
        ["Skill"] = "SkillConfig.SkillClassifingInit",
        ["FuncConfig"] = "GeneralDefine.Init",
        ["DirtyWord"] = "DirtyWordConfig.DirtyWordInit",
        ["DirtyName"] = "DirtyNameConfig.DirtyNameInit",
    };

    static readonly List<ConfigInitTask> priorTasks = [], normalTasks = [], doingTasks = [];
    static int minWorkingTask, maxWorkingTask, priorTaskCount, taskCount, completeCount;

    /// <summary>True once all tables are loaded and their hooks have run.</summary>
    public static bool done { get; private set; }
    public static bool IsLoginConfigInited => AreTablesLoaded("Icon", "LoginSeverList", "Language", "SysInfo", "Audio", "FuncConfig");
    public static bool IsCreateRoleConfigInited =>
        AreTablesLoaded("Item", "DirtyWord", "CreateRole", "JobSetup", "ModelRes", "GodWeapon", "GodWeaponEffect", "EquipControl");

    static bool AreTablesLoaded(params ReadOnlySpan<string> tables)
    {
        foreach (var table in tables) if (TableClass.Find(table) is { Inited: false }) return false;
        return true;
    }

    public static void SyncInit()
    {
        foreach (var table in TableList.StartUp) TableClass.Find(table)?.Init(sync: true);
    }

    public static void Init()
    {
        PriorTasks();
        NormalTasks();
        (minWorkingTask, maxWorkingTask) = (GetMinWorkingTaskCount(), GetMaxWorkingTaskCount());
        (completeCount, priorTaskCount, taskCount) = (0, priorTasks.Count, priorTasks.Count + normalTasks.Count);
        var timer = new LogicUpdate(LogicUpdate.MinStepSeconds);
        timer.Start(() =>
        {
            DistributeTask();
            done = completeCount >= taskCount;
            if (done) timer.Destroy();
        });
    }

    static void PriorTasks() => priorTasks.AddRange(CreateTasks(TableList.Prior));
    static void NormalTasks() => normalTasks.AddRange(CreateTasks(TableList.Normal));
    static IEnumerable<ConfigInitTask> CreateTasks(string[] tables) =>
        from table in tables let found =
            TableClass.Find(table) where found is not null select new ConfigInitTask(table, () => found.Init(sync: false), () => found.Inited);

    /// <summary>Counts the finished tasks and starts new ones up to the limit, login tables first.</summary>
    static void DistributeTask()
    {
        for (int i = doingTasks.Count - 1; i >= 0; i--)
        {
            if (!doingTasks[i].Completed()) continue;
            var name = doingTasks[i].taskName;
            doingTasks.RemoveAt(i);
            completeCount++;
            PostProcess(name);
        }
        int limit = completeCount < priorTaskCount ? minWorkingTask : maxWorkingTask;
        while (doingTasks.Count < limit && (priorTasks.Count > 0 ? priorTasks : normalTasks) is [var next, ..] waiting)
        {
            waiting.RemoveAt(0);
            doingTasks.Add(next);
            next.Start();
        }
    }

    /// <summary>Runs the table's hook. If it fails, that is logged once and the table still counts as loaded.</summary>
    static void PostProcess(string configName) { if (hooks.TryGetValue(configName, out var hook)) NamedCalls.TryCall(hook); }

    static int GetMinWorkingTaskCount() => GetWorkingTaskCounts().Min;
    static int GetMaxWorkingTaskCount() => GetWorkingTaskCounts().Max;

    /// <summary>
    /// How many tables load at the same time: Min until the login tables are loaded, Max afterwards. Weak devices load one at a time.
    /// </summary>
    static (int Min, int Max) GetWorkingTaskCounts() => (DeviceFacts.Identity, DeviceUtility.cpu, DeviceUtility.memory) switch
    {
        (PlatformIdentity.WindowsEditor, _, _) => (5, 20),
        (PlatformIdentity.Ios, >= 2, > 1536) => (4, 5),
        (PlatformIdentity.Android, >= 4, > 3276) => (4, 20),
        (PlatformIdentity.Android, >= 4, > 2560) => (2, 5),
        (PlatformIdentity.Ios or PlatformIdentity.Android, _, _) => (1, 1),
        _ => (1, 5),
    };
}

/// <summary>The task that loads one table.</summary>
public sealed class ConfigInitTask(string taskName, Action task, Func<bool> result)
{
    public string taskName { get; } = taskName;
    public void Start() => task();
    public bool Completed() => result();
}
