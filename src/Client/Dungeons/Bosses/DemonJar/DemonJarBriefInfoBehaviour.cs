namespace Vexal.UI;

/// <summary>A boss in the demon jar list, and the extra item that some bosses drop.</summary>
public class DemonJarBriefInfoBehaviour : FindPreciousBossBriefInfoBehaviour
{
    ItemBehaviour m_ItemBehaviour;

    static DemonJarModel Jars => DemonJarModel.Instance;
    public override int selectedBossId { get => Jars.selectedBoss; set => Jars.selectedBoss = value; }
    public override bool isUnLocked => Jars.IsBossUnlock(bossId);

    public override void Display(object _data)
    {
        base.Display(_data);
        var row = DemonJarConfig.Get(bossId);
        ShowBoss(row?.PortraitID ?? "");
        m_ItemBehaviour.SetActive(row is { SpecialItemMark: > 0 });
        if (row is { SpecialItemMark: > 0 and var mark }) m_ItemBehaviour.IfAlive()?.SetItem(mark, 1);
        Jars.bossSelectedEvent -= OnSelected;
        Jars.bossSelectedEvent += OnSelected;
    }

    public override void Dispose()
    {
        base.Dispose();
        Jars.bossSelectedEvent -= OnSelected;
    }
}
