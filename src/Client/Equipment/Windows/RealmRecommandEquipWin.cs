namespace Vexal.UI;

/// <summary>Shows which slots need better equipment for the next realm, and where to get it.</summary>
public class RealmRecommandEquipWin : Window
{
    const int MaxVisibleItems = 4;

    ItemCell?[] m_Items = [];
    PressButton? m_Goto, m_GetWays;
    ScrollArea m_Scroller;
    Label m_Text;

    static RealmModel Realms => RealmModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static int Realm => (int)Hero.realmLevel;

    protected override void AddListeners()
    {
        m_Goto.AddListener(Goto);
        m_GetWays.AddListener(OnGetWay);
    }

    protected override void OnActived()
    {
        base.OnActived();
        Display();
    }

    void Display()
    {
        bool isMet = Realms.SatisfyEquipCondition(Realm, out var places);
        if (Realms.TryGetRealmEquipCondition(Realm, out var condition))
            m_Text.Write(Language.Get(condition.starLevel > 0 ? "RealmGear_TextStars" : "RealmGear_Text", RealmWin.GetEquipText(condition),
                condition.starLevel));
        if (!isMet && Realms.TryGetRecommandEquips(Realm, Hero.Job, out int[] ids))
            for (int i = 0; i < m_Items.Length; i++)
            {
                int id = i < places.Count && places[i] <= ids.Length ? ids[places[i] - 1] : 0;
                m_Items[i].SetActive(id != 0);
                if (id == 0) continue;
                m_Items[i].IfAlive()?.Init(new ItemCellModel(id, isPreview: true, count: 1));
                m_Items[i].IfAlive()?.button.SetListener(() => ItemTipUtility.Show(id));
            }
        if (m_Scroller.IfAlive() is { } view) (view.HorizontalPosition, view.Horizontal) = (0, places.Count > MaxVisibleItems);
        bool isInBag = places.Exists(IsInBag);
        m_Goto.SetActive(isInBag);
        m_GetWays.SetActive(!isInBag);
    }

    static bool IsInBag(int place)
    {
        Realms.TryGetRealmEquipCondition(Realm, out var condition);
        var pieces = PackModel.Instance.GetItems(PackType.Item, new() { levels = [condition.level], equipTypes = [place], jobs = [Hero.Job] });
        return pieces is not null && pieces.Exists(piece => condition.IsMetBy(piece.config, condition.starLevel));
    }

    void Goto()
    {
        CloseImmediately();
        if (Realms.TryGetRealmEquipCondition(Realm, out var condition)) EquipModel.Instance.SelectSet(condition.level);
        WindowCenter.Instance.Close("RealmWin");
        WindowCenter.Instance.Open<KnapSackWin>();
    }

    static void OnGetWay()
    {
        Realms.SatisfyEquipCondition(Realm, out var places);
        if (places is not [var first, ..] || !Realms.TryGetRealmEquipCondition(Realm, out var condition)) return;
        if (EquipControlConfig.Get(condition.level, first) is not { } row) return;
        RealmRecommandEquipGetWayWin.Show(row.getWays, StoreLinks.FindPiece(new(condition.level, first)));
    }
}

/// <summary>Shows the item in one slot of the server's equipment pack.</summary>
[PublicApi] public class MasterCell : Component
{
    CommonItemBaisc? itemBaisc;
    [Kept] RoleEquipType equipPlace = RoleEquipType.retMax;

    protected override void OnEnabled() => SetModel();

    public void SetModel()
    {
        var piece = PackModel.Instance.GetItemByIndex(PackType.Equip, (int)equipPlace);
        itemBaisc.SetActive(piece is not null);
        if (piece is null) return;
        itemBaisc.IfAlive()?.Init(piece);
        itemBaisc.IfAlive()?.button.SetListener(() => ItemTipUtility.Show(piece.guid, true));
    }
}
