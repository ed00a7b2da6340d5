namespace Vexal.UI;

/// <summary>Row of a boss list that also contains common monsters. Common monsters count as always alive.</summary>
public abstract class BossAreaListItem<TList> : FindPreciousBossBriefInfoBehaviour where TList : BossListModel, new()
{
    internal const int Beast = 2;

    protected static TList List => ModelCenter.Instance.GetModel<TList>();
    public override int selectedBossId { get => List.selectedBoss; set => List.selectedBoss = value; }

    protected abstract int MonsterType { get; }
    protected abstract string Portrait { get; }
    /// <summary>Name for a row that stands for all common monsters.</summary>
    protected abstract string OthersName { get; }

    public override InteractorableState interactorableState => MonsterType == Beast ? base.interactorableState
        : selectedBossId == bossId ? InteractorableState.NormalSelected : InteractorableState.NormalUnSelected;

    public override void Display(object _data)
    {
        base.Display(_data);
        Draw(Portrait);
        List.bossSelectedEvent -= OnSelected;
        List.bossSelectedEvent += OnSelected;
    }

    public override void DrawBossBaseInfo(string icon, string name, int level, int realm)
    {
        if (MonsterType == Beast) base.DrawBossBaseInfo(icon, name, level, realm); else DrawOthers(icon, OthersName);
    }

    public override void Dispose()
    {
        base.Dispose();
        List.bossSelectedEvent -= OnSelected;
    }
}
