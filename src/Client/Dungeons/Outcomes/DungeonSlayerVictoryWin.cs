namespace Vexal.UI;

/// <summary>In this result, experience and money are shown as items.</summary>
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
