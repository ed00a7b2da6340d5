namespace Vexal.UI;

// Dungeons whose end is about something of their own. Each shows a part of what the common window has.

/// <summary>The vein pays in things.</summary>
public class DungeonIceCrystalVictoryWin : DungeonVictoryWin
{
    protected override void Display()
    {
        m_ContainerPoivt.Active = true;
        RequireDungeonExit();
        DrawPassTime();
        DrawItemRewards();
    }
}

public class DungeonChaosVictoryWin : DungeonVictoryWin
{
    protected override void Display()
    {
        m_ContainerPoivt.Active = true;
        RequireDungeonExit();
        DrawPassTime();
        DrawGetExp(false);
        DrawPassGrade();
        DrawItemRewards();
        DrawGetXianYuanCoins();
    }
}

/// <summary>A treasure has come as far as it can.</summary>
public class DungeonGetTreasureVictoryWin : DungeonVictoryWin
{
    protected override void Display()
    {
        RequireDungeonExit();
        m_ContainerPoivt.Active = true;
        DrawGetExp(false);
        DrawPassTime();
    }
}

/// <summary>The client has played this one and knows best how long it took.</summary>
public class DungeonGuardVictoryWin : DungeonVictoryWin
{
    const int Milliseconds = 1000;

    protected override void Display()
    {
        if (StageLoad.Instance.currentStage is GuardDungeonStage stage)
            Model.dungeonResult = Result with { costTime = stage.totalUsedSeconds * Milliseconds };
        base.Display();
    }
}

/// <summary>Experience and money are shown as things among the others.</summary>
public class DungeonSlayerVictoryWin : DungeonVictoryWin
{
    readonly record struct Gain(int itemId, long count);

    readonly List<Gain> items = [];

    protected override void Display()
    {
        m_ContainerPoivt.Active = true;
        RequireDungeonExit();
        DrawPassTime();
        Show(m_ContainerExp, false);
        items.Clear();
        if (Result.totalExp > 0) items.Add(new(GeneralDefine.expDisplayId, Result.totalExp));
        foreach (var gain in Result.money ?? [])
            if (GeneralDefine.moneyDisplayIds.TryGetValue(gain.moneyType, out int item)) items.Add(new(item, gain.moneyValue));
        items.AddRange((Result.itemInfo ?? []).Select(static item => new Gain(item.ItemID, item.Count)));
        DrawItemRewards();
    }

    protected override void DrawItemRewards()
    {
        m_ContainerReward.Active = items.Count > 0;
        ShowRewards([.. items.Select(static gain => new ItemCellModel(gain.itemId, true, (ulong)gain.count))]);
    }
}

/// <summary>Souls: a few of them in a row, many in a list.</summary>
public class DungeonGatherSoulVictoryWin : DungeonVictoryWin
{
    const int Fixed = 6, Last = 61, First = 63;

    ScrollerController m_ScrollerControl;
    TreeObject m_ContainerItems;
    GatherSoulResultItemCell[] m_ResultItems = [];
    readonly List<ServerItem> itemList = [];

    protected override void AddListeners()
    {
        base.AddListeners();
        m_ScrollerControl.OnRefreshCell += (_, cell) =>
        {
            if (cell.index < itemList.Count) cell.Get<GatherSoulResultItemCell>()?.Display(itemList[cell.index].ItemID, itemList[cell.index].Count);
        };
    }

    protected override void Display()
    {
        m_ContainerPoivt.Active = true;
        RequireDungeonExit();
        DrawPassTime();
        DisplayItems();
    }

    static int TypeOf(ServerItem item) => ItemConfig.Get(item.ItemID)?.Type ?? 0;

    void DisplayItems()
    {
        itemList.Clear();
        itemList.AddRange((Result.itemInfo ?? []).OrderBy(static item => TypeOf(item) == Last)
            .ThenByDescending(static item => ItemConfig.Get(item.ItemID)?.ItemColor)
            .ThenByDescending(static item => TypeOf(item) == First));
        m_ContainerItems.Active = itemList.Count is >= 1 and <= Fixed;
        m_ScrollerControl.Refresh();
        for (int i = 0; i < itemList.Count && itemList.Count > Fixed; i++) m_ScrollerControl.AddCell(ScrollerDataType.Header, i);
        m_ScrollerControl.Restart();
        for (int i = 0; i < m_ResultItems.Length; i++)
        {
            m_ResultItems[i].SetActive(i < itemList.Count);
            if (i < itemList.Count) m_ResultItems[i].Display(itemList[i].ItemID, itemList[i].Count);
        }
    }
}

/// <summary>The hall before a new realm: whoever leads sees what waits for him there, the others are thanked.</summary>
public class DungeonRealmVictoryWin : DungeonVictoryWin
{
    Label m_RealmLevel;
    Picture m_PresentRealmIcon, m_NextRealmIcon;
    TreeObject m_Contaienr_RealmDungeon, m_Container_RealmAssit;
    RealmPropertyCell[] m_RealmProperties = [];

    protected override void Display()
    {
        m_ContainerPoivt.Active = true;
        RequireDungeonExit();
        DrawPassTime();
        bool leads = (uint)Result.leaderID == PlayerDatas.Instance.PlayerId;
        (m_Contaienr_RealmDungeon.Active, m_Container_RealmAssit.Active) = (leads, !leads);
        if (leads) DisplayProperty(PlayerDatas.Instance.baseData.realmLevel);
    }

    void DisplayProperty(int level)
    {
        var next = RealmConfig.Get(level + 1);
        Draw(level == 0 ? null : RealmConfig.Get(level), m_PresentRealmIcon, m_RealmProperties[0], true);
        Draw(next, m_NextRealmIcon, m_RealmProperties[1], false);
        if (next is not null) m_RealmLevel.Text = Language.Get("RealmLevelUp", next.Name);
    }

    static void Draw(RealmConfig? realm, Picture icon, RealmPropertyCell cell, bool compares)
    {
        icon.SetActive(realm is not null);
        cell.SetActive(realm is not null);
        if (realm is null) return;
        icon.SetSprite(realm.Img);
        cell.Display(realm.Lv, compares);
    }
}
