namespace Vexal.UI;

/// <summary>One of the two mount and pet bosses: its model, state and rewards.</summary>
public class ContainerRidingPet : Component
{
    public enum RewardPositionType { Left, Right }

    public RewardPositionType rewardPositonType;
    Label m_MountsBossName, m_ActivityInfo;
    ModelView m_BossRawImage;
    CommonItemBaisc[] m_RewardArray = [];

    /// <summary>Index of the boss. It is also its line on the map.</summary>
    public int bossIdIndex { get; set; }

    static RidingPetBossModel Model => RidingPetBossModel.Instance;

    public void DisplayBossName() => m_MountsBossName.Text = Model.GetBossName(bossIdIndex);
    public void ShowModel(UI3DModelExhibition stage) =>
        stage.ShowNPC(m_BossRawImage, new() { npcId = Model.BossIDArray.ElementAtOrDefault(bossIdIndex) });

    public void DisplaySpiritPetHP()
    {
        bool alive = Model.IsBossAlive(bossIdIndex);
        m_ActivityInfo.Text = alive ? Language.Get("RidingPetBossRemainHP", Model.GetBossRemianedHP(bossIdIndex)) : Language.Get("AllianceBoss_1");
        m_ActivityInfo.Colour = UIHelper.GetUIColor(alive ? TextColType.White : TextColType.Red);
    }

    public void DisplayActivityTime()
    {
        if (!DailyQuestModel.Instance.TryGetOpenTime(DailyQuestType.RidingPetActivity, out var hours)
            || !hours.TryGetNextOpenTime(out var next)) return;
        // The game shows this time without a leading zero, for example "20:0".
        m_ActivityInfo.Text = Language.Get("RidingPetBossQuestTime", $"<color=red>{next.hourBegin}:{next.minuteBegin}</color>");
        m_ActivityInfo.Colour = UIHelper.GetUIColor(TextColType.White);
    }

    public void DisplayRewardItem()
    {
        var itemIds = rewardPositonType == RewardPositionType.Left ? Model.Boss1RewardIDArray : Model.Boss2RewardIDArray;
        m_RewardArray.ShowItems([.. itemIds.Where(ItemConfig.Has).Select(static id => new Item(id, 1))]);
    }
}
