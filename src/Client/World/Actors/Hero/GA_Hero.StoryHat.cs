using Vexal.UI;

// Elder Wen's hat. The hero wears it during the steps of the main quest in which he has it.
public partial class GA_Hero
{
    static readonly ((int Quest, int Step) From, (int Quest, int Step) Until)[] stepsWithHat = [((1008, 1), (1012, 3)), ((1017, 3), (1064, 0))];
    const int HatModel = 311;

    void OnMainQuestChanged(int quest, int state) => UpdateStoryHat();

    /// <summary>Clothes of the wardrobe have hats of their own.</summary>
    void UpdateStoryHat()
    {
        var tasks = TaskModel.Instance;
        var at = (tasks.currentMission, tasks.allMissionDict.GetValueOrDefault(tasks.currentMission)?.descIndex ?? 0);
        bool hasHat = Appearance.fashionClothes == 0
            && Array.Exists(stepsWithHat, steps => at.CompareTo(steps.From) >= 0 && at.CompareTo(steps.Until) < 0);
        if (hasHat != HasHat) PrepareHeroModel(SwitchHat(hasHat ? InstanceResourcesLoader.LoadModelRes(HatModel) : null));
    }
}
