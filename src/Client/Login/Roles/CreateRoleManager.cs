/// <summary>Loads the models of the heroes that can be created, and stores which one is selected.</summary>
public partial class CreateRoleManager : Singleton<CreateRoleManager>
{
    const string ModelBundle = "mob/createrole";
    const int Warrior = 1, Mage = 2;
    /// <summary>Percentage of players who see the warrior first.</summary>
    const int WarriorFirstPercent = 40;

    readonly Dictionary<int, TreeObject> jobModels = [];
    CreateRoleProcessor? processor;

    public readonly LogicInt selectedJob = new();

    public void RandomJob() => selectedJob.value = Chance.Int(0, 100) < WarriorFirstPercent ? Warrior : Mage;

    /// <param name="immediately">True to place the camera at once, false to move it there.</param>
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
        if (jobModels.GetValueOrDefault(job).IfAlive() is { } known) { callback(true, known); return; }
        var requester = processor;
        InstanceResourcesLoader.LoadCreateRole(job, (ok, asset) =>
        {
            // If the player has left the scene meanwhile, the model would never be removed.
            if (requester != processor) return;
            var model = ok ? (asset as TreeObject)?.Copy() : null;
            if (model is not null) jobModels[job] = model;
            callback(model is not null, model);
        });
    }

    [PublicApi] public void ReleaseModel(int job) { if (jobModels.GetValueOrDefault(job).IfAlive() is { } model) model.Active = false; }

    public void Dispose()
    {
        processor?.Dispose();
        processor = null;
        jobModels.Clear();
        if (AssetBundleUtility.Instance.JudgeExistAssetBundle(ModelBundle)) AssetBundleUtility.Instance.UnloadAssetBundle(ModelBundle, true, false);
    }
}
