namespace Vexal.UI;

/// <summary>Row of a boss list that also contains common monsters. Common monsters count as always alive.</summary>
public abstract class BossAreaListItem<TList> : FindPreciousBossBriefInfoBehaviour where TList : BossListModel, new()
{
    internal const int Boss = 2;

    protected static TList ListModel => ModelCenter.Instance.GetModel<TList>();
    public override int selectedBossId { get => ListModel.selectedBoss; set => ListModel.selectedBoss = value; }

    protected abstract int MonsterType { get; }
    protected abstract string Portrait { get; }
    /// <summary>Name for a row that stands for all common monsters.</summary>
    protected abstract string GroupName { get; }

    public override InteractorableState interactorableState => MonsterType == Boss ? base.interactorableState
        : selectedBossId == bossId ? InteractorableState.NormalSelected : InteractorableState.NormalUnSelected;

    public override void Display(object _data)
    {
        base.Display(_data);
        ShowBoss(Portrait);
        ListModel.bossSelectedEvent -= OnSelected;
        ListModel.bossSelectedEvent += OnSelected;
    }

    public override void DrawBossBaseInfo(string icon, string name, int level, int realm)
    {
        if (MonsterType == Boss) base.DrawBossBaseInfo(icon, name, level, realm); else ShowMonsterGroup(icon, GroupName);
    }

    public override void Dispose()
    {
        base.Dispose();
        ListModel.bossSelectedEvent -= OnSelected;
    }
}
