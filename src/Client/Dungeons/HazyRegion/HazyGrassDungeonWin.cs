namespace Vexal.UI;

/// <summary>A meadow in the mist: how many one may take, what each plant gives, and how much of it still stands.</summary>
public class HazyGrassDungeonWin : Window
{
    DungeonTargetBehaviour m_Target;
    HazyPlant[] m_Plants = [];

    static HazyGrassModel Model => ModelCenter.Instance.GetModel<HazyGrassModel>();
    static DungeonModel Dungeons => ModelCenter.Instance.GetModel<DungeonModel>();
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    protected override void AddListeners()
    {
        WhileOpen(Model, nameof(HazyGrassModel.onNpcCountRefresh), DrawPlants);
        WhileOpen(Dungeons, nameof(DungeonModel.onCollectNpcInfoRefresh), DrawPlants);
    }

    protected override void OnPreOpen()
    {
        m_Target.Init(MapUtility.GetDataMapId(), Hero.dungeonLineId);
        DrawPlants();
    }

    void DrawPlants()
    {
        int[] kinds = DungeonAim.HintOf(Hero.MapID, Hero.dungeonLineId)?.NPC1ID ?? [];
        for (int i = 0; i < m_Plants.Length; i++)
        {
            m_Plants[i].SetActive(i < kinds.Length);
            if (i < kinds.Length) m_Plants[i].Display(kinds[i]);
        }
    }
}

/// <summary>A kind of plant and what it is good for.</summary>
public class HazyPlant : Component
{
    Label m_Name, m_Count;
    ItemBehaviour m_Gives;

    static HazyGrassModel Model => ModelCenter.Instance.GetModel<HazyGrassModel>();

    public void Display(int npc)
    {
        int picked = ModelCenter.Instance.GetModel<DungeonModel>().GetDugneonNpcCollectCount(npc);
        m_Name.Text = NPCConfig.Get(npc)?.charName ?? "";
        m_Name.Colour = UIHelper.GetUIColor(picked > 0 ? TextColType.Green : TextColType.White, true);
        m_Count.Text = Model.CountOf(npc) is > 0 and var left ? $"×{left}" : "";
        m_Gives.SetActive(Model.TryGetItem(npc, out int item));
        if (item > 0) m_Gives.SetItem(new(item, 0));
    }
}
