namespace Vexal.UI;

/// <summary>The state of one feature. The registry makes each model once and keeps it.</summary>
public abstract class Model
{
    /// <summary>Once, right after the model was made: subscribe, read tables, set defaults.</summary>
    public abstract void Init();
    public abstract void UnInit();
}

/// <summary>Makes, starts and hands out the models of all features.</summary>
public partial class ModelCenter : Singleton<ModelCenter>
{
    readonly OrderedDictionary<Type, Model> models = [];
    readonly Dictionary<string, Model> nameToModels = [];

    /// <summary>Nothing when there is one already.</summary>
    public T? RegisterModel<T>() where T : Model, new()
    {
        if (models.ContainsKey(typeof(T))) return null;
        var model = new T();
        // In its place before it starts, because models ask for each other while they start.
        models.Add(typeof(T), nameToModels[typeof(T).Name] = model);
        model.Init();
        return model;
    }

    public T GetModel<T>() where T : Model, new() => models.TryGetValue(typeof(T), out var model) ? (T)model : RegisterModel<T>()!;
    public Model? GetModel(string name) => nameToModels.GetValueOrDefault(name);
}
