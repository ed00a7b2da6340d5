namespace Vexal.UI;

/// <summary>In a herb field of the hazy region: how many plants the hero can take, what each gives, and how many are left.</summary>
public class HazyGrassDungeonWin : Window
{
    HazyGoalList m_Target;
    HazyPlant[] m_Plants = [];
    TreeObject m_Clock;
    Label m_Time;
    int shownSeconds;

    static HazyGrassModel Model => HazyGrassModel.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    protected override void AddListeners()
    {
        ListenWhileOpen(Model, nameof(HazyGrassModel.onNpcCountRefresh), ShowPlants);
        ListenWhileOpen(Dungeons, nameof(DungeonModel.onCollectNpcInfoRefresh), ShowPlants);
    }

    protected override void OnPreOpen()
    {
        m_Target.Init(MapUtility.GetDataMapId(), Hero.dungeonLineId);
        ShowPlants();
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        int left = (int)(Dungeons.GetCoolDownEndTime(DungeonCoolDownType.FightStart) - TimeUtility.ServerNow).TotalSeconds;
        m_Clock.Active = left > 0;
        if (left > 0 && left != shownSeconds) m_Time.Text = TimeUtility.SecondsToDHMSCHS(shownSeconds = left);
    }

    void ShowPlants()
    {
        int[] kinds = DungeonGoal.GetHint(Hero.MapID, Hero.dungeonLineId)?.NPC1ID ?? [];
        for (int i = 0; i < m_Plants.Length; i++)
        {
            m_Plants[i].SetActive(i < kinds.Length);
            if (i < kinds.Length) m_Plants[i].Display(kinds[i]);
        }
    }
}

/// <summary>A smaller form of the dungeon's list of goals. It shows how many plants the hero can take.</summary>
public class HazyGoalList : DungeonTargetBehaviour;

/// <summary>A kind of plant: how many are left, and what it gives.</summary>
public class HazyPlant : Component
{
    Label m_Name, m_Count;
    ItemBehaviour m_Gives;

    static HazyGrassModel Model => HazyGrassModel.Instance;

    public void Display(int npc)
    {
        int picked = DungeonModel.Instance.GetDugneonNpcCollectCount(npc);
        m_Name.Text = NPCConfig.Get(npc)?.charName ?? "";
        m_Name.Colour = UIHelper.GetUIColor(picked > 0 ? TextColType.Green : TextColType.White, true);
        m_Count.Text = Model.GetCountLeft(npc) is > 0 and var left ? $"×{left}" : "";
        m_Gives.SetActive(Model.TryGetItem(npc, out int item));
        if (item > 0) m_Gives.SetItem(new(item, 0));
    }
}

/// <summary>The hero has gathered all plants that he may take. Shows what he got.</summary>
public class HazyGrassVictoryWin : HazyResultWin;
