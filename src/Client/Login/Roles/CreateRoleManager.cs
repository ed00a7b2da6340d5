/// <summary>Which of the heroes who can be made is on view, and their models.</summary>
public partial class CreateRoleManager : Singleton<CreateRoleManager>
{
    const string Models = "mob/createrole";
    const int Warrior = 1, Mage = 2;
    /// <summary>Of a hundred players, so many see the warrior first.</summary>
    const int WarriorFirst = 40;

    readonly Dictionary<int, TreeObject> jobModels = [];
    CreateRoleProcessor? processor;

    public readonly LogicInt selectedJob = new();

    public void RandomJob() => selectedJob.value = Chance.Int(0, 100) < WarriorFirst ? Warrior : Mage;

    /// <param name="immediately">The camera stands there at once, else it moves over.</param>
    public void View(int job, bool immediately)
    {
        if (processor is null)
        {
            processor = new();
            processor.LoadNecessaryResources();
        }
        selectedJob.value = job;
        if (job == Mage) processor.SwitchToMagic(immediately);
        else if (job == Warrior) processor.SwitchToWarrior(immediately);
    }

    public void LoadModel(int job, Action<bool, TreeObject?> callback)
    {
        if (jobModels.GetValueOrDefault(job).Live() is { } known) { callback(true, known); return; }
        var asker = processor;
        InstanceResourcesLoader.LoadCreateRole(job, (ok, asset) =>
        {
            // The player may have left meanwhile; nobody would take the model away again.
            if (asker != processor) return;
            var model = ok ? (asset as TreeObject)?.Copy() : null;
            if (model is not null) jobModels[job] = model;
            callback(model is not null, model);
        });
    }

    [Spare] public void ReleaseModel(int job) { if (jobModels.GetValueOrDefault(job).Live() is { } model) model.Active = false; }

    public void Dispose()
    {
        processor?.Dispose();
        processor = null;
        jobModels.Clear();
        if (AssetBundleUtility.Instance.JudgeExistAssetBundle(Models)) AssetBundleUtility.Instance.UnloadAssetBundle(Models, true, false);
    }
}
