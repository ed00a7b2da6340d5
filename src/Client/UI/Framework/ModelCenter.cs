namespace Vexal.UI;

/// <summary>The state of one feature. The registry makes each model once and keeps it.</summary>
public abstract class Model
{
    /// <summary>Once, right after the model was made: subscribe, read tables, set defaults.</summary>
    public virtual void Init() { }
    public virtual void UnInit() { }
}

/// <summary>A hero's record has arrived and is not stored yet.</summary>
public interface IBeforePlayerDataInitialize { void OnBeforePlayerDataInitialize(); }
/// <summary>The stored record belongs to another hero than the one before.</summary>
public interface ISwitchAccount { void OnSwitchAccount(); }
/// <summary>The hero's record is stored.</summary>
public interface IAfterPlayerDataInitialize { void OnAfterPlayerDataInitialize(); }
/// <summary>The hero is in the world for the first time since his login.</summary>
public interface IPlayerLoginOk { void OnPlayerLoginOk(); }
/// <summary>The server has the hero on his map; after every change of map.</summary>
public interface IMapInitOk { void OnMapInitOk(); }

/// <summary>Makes, starts and hands out the models of all features, and tells them of logins in the order in which they were made.</summary>
public partial class ModelCenter : Singleton<ModelCenter>
{
    readonly OrderedDictionary<Type, Model> models = [];
    readonly Dictionary<string, Model> nameToModels = [];
    bool inited;

    public ModelCenter()
    {
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += OnBeforePlayerDataInitialize;
        DTC0102_tagCDBPlayer.switchAccountEvent += OnAccountSwitch;
        DTC0102_tagCDBPlayer.afterPlayerDataInitializeEvent += OnAfterPlayerDataInitialize;
        DTC0403_tagPlayerLoginLoadOK.playerLoginOkEvent += OnPlayerLoginOk;
        DTC0403_tagPlayerLoginLoadOK.mapInitOkEvent += OnMapInitOk;
    }

    /// <summary>Nothing when there is one already.</summary>
    public T? RegisterModel<T>() where T : Model, new() => Register(typeof(T)) as T;

    /// <summary>A model that fails to start is logged and there all the same: whoever asked for it first goes on.</summary>
    Model? Register(Type type)
    {
        if (models.ContainsKey(type)) return null;
        var model = (Model)Activator.CreateInstance(type)!;
        // In its place before it starts, because models ask for each other while they start.
        models.Add(type, nameToModels[type.Name] = model);
        try { model.Init(); }
        catch (Exception failure) { LogBook.Exception(failure, type.Name + ".Init"); }
        return model;
    }

    public T GetModel<T>() where T : Model, new() => models.TryGetValue(typeof(T), out var model) ? (T)model : RegisterModel<T>()!;
    public Model? GetModel(string name) => nameToModels.GetValueOrDefault(name);

    /// <summary>Starts all models in their order; one that fails to start is logged and keeps no other from starting.</summary>
    public void Init()
    {
        if (inited) return;
        if (VersionConfig.Get().debugVersion) Start("GMCmdModel");
        foreach (var name in Order) Start(name);
        inited = true;
    }

    void Start(string name)
    {
        if (ClassNames.Find(name) is not { IsAbstract: false } type || !type.IsSubclassOf(typeof(Model))) return;
        try { Register(type); }
        catch (Exception failure) { LogBook.Exception(failure, name + ".Init"); }
    }

    void OnBeforePlayerDataInitialize() => Tell<IBeforePlayerDataInitialize>(model => model.OnBeforePlayerDataInitialize());
    void OnAccountSwitch() => Tell<ISwitchAccount>(model => model.OnSwitchAccount());
    void OnAfterPlayerDataInitialize() => Tell<IAfterPlayerDataInitialize>(model => model.OnAfterPlayerDataInitialize());
    void OnPlayerLoginOk() => Tell<IPlayerLoginOk>(model => model.OnPlayerLoginOk());
    void OnMapInitOk() => Tell<IMapInitOk>(model => model.OnMapInitOk());

    /// <summary>A model that fails must not leave the ones after it with another account's data.</summary>
    void Tell<T>(Action<T> hook) where T : class
    {
        for (int i = 0; i < models.Count; i++)
            if (models.GetAt(i).Value is T model)
                try { hook(model); }
                catch (Exception failure) { LogBook.Exception(failure, $"{model.GetType().Name}, {typeof(T).Name}"); }
    }
}
