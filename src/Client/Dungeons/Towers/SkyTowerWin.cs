namespace Vexal.UI;

/// <summary>The sky tower: the next floor, its boss, its conditions and its rewards.</summary>
public class SkyTowerWin : Window
{
    /// <summary>Id of the tower's ranking, and of the function that opens the gifts.</summary>
    const int TowerRankType = 5, GiftPage = 40;

    SkyTowerBehaviour m_TowerBehaviour;
    ModelView m_BossPortrait;
    Label m_BossName, m_BossLevel, m_Floor, m_Idea, m_LevelLimit, m_OwnPower, m_FightPower, m_Highest, m_FirstLabel, m_First, m_ChallengeTitle;
    RewardPreviewGroup m_RewardBehaviour;
    PressButton m_Challenge, m_Rank, m_Gift;

    static SkyTowerModel Model => SkyTowerModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    protected override void AddListeners()
    {
        m_Challenge.SetListener(Challenge);
        m_Rank.SetListener(static () =>
        {
            RankModel.Instance.jumpRankType = TowerRankType;
            WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.GameRank);
        });
        m_Gift.SetListener(static () => WindowJumpMgr.Instance.WindowJumpToEx(nameof(SkyTowerServerGift), 1, GiftPage, 0, true));
        ListenWhileOpen(Model, nameof(SkyTowerModel.OnChallengeState), Display);
    }

    protected override void OnPreOpen() => Model.ConfirmRedpoint02();

    protected override void OnActived()
    {
        base.OnActived();
        Display();
    }

    protected override void OnPreClose() => UI3DModelExhibition.Instance.StopShow();

    void Display()
    {
        m_TowerBehaviour.Display();
        m_ChallengeTitle.Text = Language.Get(Model.allPassed ? "SkyTower4" : "Multiple_Challenge");
        m_Challenge.Interactable = Model.IsChallengable();
        m_Highest.Text = Model.highestPassFloor == 0 ? "-" : Language.Get("SkyTowerChallenge2", Model.highestPassFloor);
        ShowFirstPlayer();
        if (SkyTowerConfig.Get(Model.currentFloor) is not { } row) return;
        m_Floor.Text = row.Title;
        m_RewardBehaviour.Display(row.rewards);
        ShowCondition(m_LevelLimit, Hero.LV, row.levelLimit);
        ShowCondition(m_FightPower, Hero.FightPoint, row.fightPower);
        m_OwnPower.Text = $"{Hero.FightPoint}";
        ShowBoss(row.bossId);
    }

    /// <summary>The player who was the first to clear the highest of the floors with rewards for everybody.</summary>
    void ShowFirstPlayer()
    {
        var (floor, name) = Model.ChallengeInfoFloors.Count == 0 ? (Model.ChallengeFloors.FirstOrDefault(), Language.Get("L1046"))
            : Model.ChallengeInfoFloors.MaxBy(static one => one.Key) is var (highest, player) ? (highest, Texts.Escape(player.Name ?? "")) : default;
        (m_FirstLabel.Text, m_First.Text) = (Language.Get("SkyTower_First", floor), name);
    }

    static void ShowCondition(Label label, long value, long required)
    {
        label.Text = $"{required}";
        label.Colour = UIHelper.GetUIColor(value < required ? TextColType.Red : TextColType.Green, true);
    }

    void ShowBoss(int id)
    {
        if (NPCConfig.Get(id) is not { } npc) return;
        m_BossName.Text = npc.charName;
        m_BossLevel.Text = Language.Get("HeadUpName_Monster", npc.NPCLV);
        m_Idea.Text = SkillConfig.Get(npc.Skill2) is { } skill ? skill.Description : "";
        UI3DModelExhibition.Instance.ShowNPC(m_BossPortrait, new() { npcId = id });
    }

    /// <summary>If the hero has less power than recommended, the player is asked first.</summary>
    static void Challenge()
    {
        Model.ConfirmRedpoint03();
        if (Model.allPassed || SkyTowerConfig.Get(Model.currentFloor) is not { } row) return;
        if (Hero.FightPoint >= row.fightPower) Model.RequestChallenge();
        else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("RuneTower25", row.fightPower, Hero.FightPoint),
            static ok => { if (ok) Model.RequestChallenge(); });
    }
}

/// <summary>Picture of the floors around the hero.</summary>
public class SkyTowerBehaviour : Component
{
    SkyTowerFloorBehaviour[] m_Floors;

    /// <summary>Shows the floors of <see cref="SkyTowerModel.GetShowFloors"/> and one more at each end.</summary>
    public void Display()
    {
        var model = SkyTowerModel.Instance;
        var floors = model.GetShowFloors();
        int lowest = Math.Max(1, floors[0] - 1);
        for (int i = 0; i < m_Floors.Length; i++)
        {
            bool exists = SkyTowerConfig.Has(lowest + i);
            m_Floors[i].SetActive(exists);
            if (exists) m_Floors[i].Display(lowest + i);
        }
    }
}

/// <summary>A floor of the picture. Floors that the hero has passed are lit.</summary>
public class SkyTowerFloorBehaviour : Component
{
    Label m_FloorName;
    TreeObject m_Dark, m_Cover, m_ContainerSelected;
    ImageEx m_Head;
    ItemBehaviour m_Gift;

    public int floorId { get; private set; }

    public void Display(int floorId)
    {
        this.floorId = floorId;
        int next = SkyTowerModel.Instance.currentFloor;
        m_FloorName.Text = $"{floorId}";
        m_FloorName.Colour = UIHelper.GetUIColor(
            floorId == next ? TextColType.NavyYellow : floorId < next ? TextColType.LightYellow : TextColType.Gray, true);
        (m_Dark.Active, m_Cover.Active, m_ContainerSelected.Active) = (floorId > next, floorId <= next, floorId == next);
        if (floorId == next) m_Head.SetSprite(GeneralDefine.GetJobHeadPortrait(PlayerDatas.Instance.baseData.Job, 0));
        var gifts = SkyTowerServerChallengeConfig.Get(floorId)?.rewards ?? [];
        m_Gift.SetActive(gifts.Length > 0);
        if (gifts is [var gift, ..]) m_Gift.SetItem(new(gift.x, gift.y));
    }
}
