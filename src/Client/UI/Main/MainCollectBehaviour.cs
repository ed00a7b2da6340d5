namespace Vexal.UI;

/// <summary>The button for what lies before the hero: a herb, a stone, a letter. It comes when he is near and goes when he leaves.</summary>
public partial class MainCollectBehaviour : Component, IMainInterfacePart
{
    const int SoulsHall = 31340;

    PressButton m_Collect;
    Label m_Name;
    (int Npc, uint Id) shown;
    bool ofClient;

    static PrepareHandler Finds => PrepareHandler.Instance;

    protected override void OnCreated() => m_Collect.AddListener(NormalCollect);

    protected override void OnStep() { if (Input.Down(Key.F) && WindowCenter.Instance.HearsKeys()) NormalCollect(); }

    public void Init()
    {
        UnInit();
        Finds.OnShowCollectIcon += DisplayOfServer;
        Finds.OnHideCollectIcon += OnHide;
        ClientCollectUtility.OnShowCollectIcon += DisplayOfClient;
        ClientCollectUtility.OnHideCollectIcon += OnHide;
    }

    public void UnInit()
    {
        Finds.OnShowCollectIcon -= DisplayOfServer;
        Finds.OnHideCollectIcon -= OnHide;
        ClientCollectUtility.OnShowCollectIcon -= DisplayOfClient;
        ClientCollectUtility.OnHideCollectIcon -= OnHide;
        Dispose();
    }

    void DisplayOfServer(uint sid, int npcId) => Display(npcId, sid, false);
    void DisplayOfClient(uint sid, int npcId) => Display(npcId, sid, true);
    void OnHide(uint sid, int npcId) => Dispose();

    void Display(int npcId, uint sid, bool client)
    {
        if (shown == (npcId, sid)) return;
        (shown, ofClient) = ((npcId, sid), client);
        // There he builds with what he finds, in a window of its own.
        Owner.Active = MapUtility.GetDataMapId() != SoulsHall;
        m_Name.Text = NPCConfig.Get(npcId)?.charName ?? "";
    }

    public void Dispose()
    {
        shown = default;
        Owner.Active = false;
    }

    public void NormalCollect()
    {
        if (shown.Npc == 0) return;
        if (ofClient) ClientCollectUtility.HandleCallback((int)E_NpcType.Collect, shown.Npc, shown.Id);
        else Finds.HandleCallback((int)E_NpcType.Collect, shown.Npc, (int)shown.Id);
    }
}
