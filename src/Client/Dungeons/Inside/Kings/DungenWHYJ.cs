namespace Vexal.UI;

/// <summary>Rewards of one floor of the dungeon "WHYJ" (see <see cref="MapIds.NuwaTower"/>): item ids and their counts.</summary>
public class WHYJRewardConfig : TableRow<WHYJRewardConfig>
{
    public int ID;
    public int[] Reward, Quantity;
}

/// <summary>Shows the current grade of the run, and the rewards for it.</summary>
public class DungenWHYJ : Component
{
    const int BestGrade = 5;
    const double Percent = 100;

    readonly Dictionary<int, List<Item>> rewardItems = [];
    /// <summary>Reward factor of each grade in percent, the best grade first.</summary>
    List<int> ListRating = [];
    List<ItemCell> m_Items = [];
    Picture m_Rating;
    TreeObject m_Container_WHYJ;
    PressButton m_WHYJButton;

    static DungeonModel Model => DungeonModel.Instance;

    protected override void OnCreated() => m_WHYJButton.AddListener(() => m_Container_WHYJ.Active = !m_Container_WHYJ.Active);

    public void Init()
    {
        ListRating = [.. DungeonOpenTimeConfig.Get(MapIds.NuwaTower)?.RewardRate ?? []];
        Model.dungeonFightStageChangeEevent += OnStage;
        Model.updateMissionEvent += Draw;
        m_Container_WHYJ.Active = Model.dungeonFightStage == DungeonFightStage.Prepare;
        Draw();
    }

    public void Unit()
    {
        Model.dungeonFightStageChangeEevent -= OnStage;
        Model.updateMissionEvent -= Draw;
    }

    void OnStage(DungeonFightStage stage)
    {
        if (stage == DungeonFightStage.Prepare) m_Container_WHYJ.Active = true;
        else if (stage == DungeonFightStage.Normal) m_Container_WHYJ.Active = false;
    }

    void Draw()
    {
        int grade = Model.mission.grade;
        if (!Model.mission.Equals(default(DungeonMissionData)))
            m_Rating.SetSprite("Rating_" + (grade is >= 1 and < BestGrade ? UIHelper.GetStar(grade) : "S"));
        SetTranItemCell();
    }

    /// <summary>Returns 1 if there is no factor for the grade.</summary>
    internal static float GetRating(IReadOnlyList<int> rates, int grade)
    {
        int index = grade is >= 1 and < BestGrade ? BestGrade - grade : 0;
        return rates.Count < BestGrade - 1 || index >= rates.Count ? 1 : (float)(Math.Round(rates[index] / Percent * 10) / 10);
    }

    void SetTranItemCell()
    {
        int key = Model.mission.lineID + 1;
        if (!rewardItems.TryGetValue(key, out var gifts)) rewardItems[key] = gifts = ReadRewards(key);
        float rate = GetRating(ListRating, Model.mission.grade);
        for (int i = 0; i < m_Items.Count; i++)
        {
            m_Items[i].SetActive(i < gifts.Count);
            if (i < gifts.Count) m_Items[i].Init(new ItemCellModel(gifts[i].id, true, (ulong)MathF.Round(gifts[i].count * rate)));
        }
    }

    static List<Item> ReadRewards(int key) => WHYJRewardConfig.Get(key) is not { } row ? []
        : [.. row.Reward.Zip(row.Quantity, static (id, count) => new Item(id, count))
            .OrderByDescending(static gift => ItemConfig.Get(gift.id)?.ItemColor ?? 0)];
}
