namespace Vexal.UI;

/// <summary>Base of models, which hold the state of one feature. <see cref="ModelCenter"/> creates each model once.</summary>
public abstract class Model
{
    /// <summary>Called once after the model was created: subscribes to events, reads tables, sets defaults.</summary>
    public virtual void Init() { }
    /// <summary>Nothing calls this. New models don't need it.</summary>
    public virtual void UnInit() { }
}

/// <summary>Called when a hero's data has arrived, before it is stored in <see cref="PlayerDatas"/>.</summary>
public interface IBeforePlayerDataInitialize { void OnBeforePlayerDataInitialize(); }
/// <summary>Called when the stored data is of a different hero than before.</summary>
public interface ISwitchAccount { void OnSwitchAccount(); }
/// <summary>Called after the hero's data has been stored.</summary>
public interface IAfterPlayerDataInitialize { void OnAfterPlayerDataInitialize(); }
/// <summary>Called when the hero enters the world for the first time after logging in.</summary>
public interface IPlayerLoginOk { void OnPlayerLoginOk(); }
/// <summary>Called after every change of map, when the server has placed the hero there.</summary>
public interface IMapInitOk { void OnMapInitOk(); }

/// <summary>Creates and starts the models of all features, and notifies them of logins, in the order in which they were created.</summary>
public partial class ModelCenter : Singleton<ModelCenter>
{
    readonly OrderedDictionary<Type, Model> models = [];
    readonly Dictionary<string, Model> nameToModels = [];
    bool inited;
    int startedCount;

    public ModelCenter()
    {
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += OnBeforePlayerDataInitialize;
        DTC0102_tagCDBPlayer.switchAccountEvent += OnAccountSwitch;
        DTC0102_tagCDBPlayer.afterPlayerDataInitializeEvent += OnAfterPlayerDataInitialize;
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent += OnPlayerLoginOk;
        DTC0403_tagPlayerLoginLoadOK.mapInitOkEvent += OnMapInitOk;
    }

    /// <summary>Creates the model, unless it exists.</summary>
    public T? RegisterModel<T>() where T : Model, new() => Register(typeof(T)) as T;

    /// <summary>If the model fails to start, that is logged and the model is still registered, so that the code that needs it can go on.</summary>
    Model? Register(Type type)
    {
        if (models.ContainsKey(type)) return null;
        var model = (Model)Activator.CreateInstance(type)!;
        // Registered before it starts, because models access each other while starting.
        models.Add(type, nameToModels[type.Name] = model);
        try { model.Init(); }
        catch (Exception failure) { LogBook.Exception(failure, type.Name + ".Init"); }
        return model;
    }

    public T GetModel<T>() where T : Model, new() => models.TryGetValue(typeof(T), out var model) ? (T)model : RegisterModel<T>()!;
    public Model? GetModel(string name) => nameToModels.GetValueOrDefault(name);

    /// <summary>Starts all models in order. If one fails, that is logged and the others still start.</summary>
    public void Init()
    {
        if (inited) return;
        if (VersionConfig.Get().debugVersion) Start("GMCmdModel");
        foreach (var name in Order) Start(name);
        inited = true;
    }

    /// <summary>Starts the next models until the time is over. Returns true when all have started.</summary>
    internal bool StartNext(double seconds)
    {
        for (var watch = System.Diagnostics.Stopwatch.StartNew(); startedCount < Order.Length && watch.Elapsed.TotalSeconds < seconds;)
            Start(Order[startedCount++]);
        return startedCount == Order.Length;
    }

    void Start(string name)
    {
        if (ClassNames.Find(name) is not { IsAbstract: false } type || !type.IsSubclassOf(typeof(Model))) return;
        try { Register(type); }
        catch (Exception failure) { LogBook.Exception(failure, name + ".Init"); }
    }

    void OnBeforePlayerDataInitialize() => NotifyModels<IBeforePlayerDataInitialize>(model => model.OnBeforePlayerDataInitialize());
    void OnAccountSwitch() => NotifyModels<ISwitchAccount>(model => model.OnSwitchAccount());
    void OnAfterPlayerDataInitialize() => NotifyModels<IAfterPlayerDataInitialize>(model => model.OnAfterPlayerDataInitialize());
    void OnPlayerLoginOk() => NotifyModels<IPlayerLoginOk>(model => model.OnPlayerLoginOk());
    void OnMapInitOk() => NotifyModels<IMapInitOk>(model => model.OnMapInitOk());

    /// <summary>
    /// Calls the hook on all models. If one throws, the others are still called, because otherwise they would keep the data of another account.
    /// </summary>
    void NotifyModels<T>(Action<T> hook) where T : class
    {
        for (int i = 0; i < models.Count; i++)
            if (models.GetAt(i).Value is T model)
                try { hook(model); }
                catch (Exception failure) { LogBook.Exception(failure, $"{model.GetType().Name}, {typeof(T).Name}"); }
    }
}
