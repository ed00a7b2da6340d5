namespace Vexal.UI;

/// <summary>Treasures that come by themselves: to guests of honour, to whoever is there every day, to whoever is dressed for them.</summary>
public class FairyTreasureWin : TreasurePageWin
{
    FairyTreasureCollectPanel? m_TreasureFairyBehaviour;

    protected override void Display(bool isNew)
    {
        m_TreasureFairyBehaviour.Live()?.Dispose();
        m_TreasureFairyBehaviour.Live()?.Display(Model.selectedTreasure, isNew);
    }

    protected override void OnPreClose()
    {
        m_TreasureFairyBehaviour.Live()?.Dispose();
        base.OnPreClose();
    }
}

/// <summary>A view for each way in which they come; one is seen.</summary>
public class FairyTreasureCollectPanel : Component
{
    /// <summary>Each view knows its treasures by their ids.</summary>
    FairyTreasureCollect?[] m_TreasureContainers = [];

    public void Display(int treasureId, bool tween)
    {
        foreach (var view in m_TreasureContainers)
        {
            bool its = view.Live()?.m_Treasures.Contains(treasureId) == true;
            view.SetActive(its);
            if (its) view.Live()?.Display(treasureId, tween);
        }
    }

    public void Dispose()
    {
        foreach (var view in m_TreasureContainers)
        {
            view.SetActive(false);
            view.Live()?.Dispose();
        }
    }
}

/// <summary>How a treasure comes to the hero, and what it does for him.</summary>
public abstract class FairyTreasureCollect : Component
{
    protected Label? m_TreasureStory, m_GotoBtnText, m_FightPower, m_LockedDescription;
    protected PressButton? m_GotoGet;
    protected Box? m_ContainerFight, m_ContainerLocked;
    protected PositionTween? m_StoryTween;
    /// <summary>Those that this view serves.</summary>
    public int[] m_Treasures = [];

    public int treasureId { get; private set; }
    protected static TreasureModel Model => TreasureModel.Instance;
    public Treasure? treasure => Model.TryGetTreasure(treasureId, out var known) ? known : null;
    protected bool IsOwn => treasure is { state: TreasureState.Collected };

    public virtual void GotoGet() { }

    public virtual void Display(int treasureId, bool tween)
    {
        this.treasureId = treasureId;
        m_GotoGet.SetListener(GotoGet);
        if (treasure is null) return;
        Play(m_StoryTween, tween);
        ShowState();
        m_TreasureStory.Write(VerseOf(treasureId));
        Model.treasureStateChangeEvent += OnTreasureStateChange;
    }

    void ShowState()
    {
        m_GotoGet.SetActive(treasure is { state: TreasureState.Locked });
        m_ContainerFight.SetActive(IsOwn);
        m_ContainerLocked.SetActive(treasure is { state: TreasureState.Locked });
    }

    public virtual void OnTreasureStateChange(int id) { if (id == treasureId) ShowState(); }

    public virtual void Dispose()
    {
        m_GotoGet.RemoveAllListeners();
        Model.treasureStateChangeEvent -= OnTreasureStateChange;
    }

    protected static void Play(PositionTween? tween, bool moves)
    {
        if (tween.Live() is not { } live) return;
        if (moves && live.Owner.ActiveInTree) live.Play(); else live.SetEndState();
    }

    protected void ShowPower(int power)
    {
        m_FightPower.Write($"{power}");
        m_ContainerFight.SetActive(power >= 1 && IsOwn);
    }

    /// <summary>What comes with the rank of a guest of honour says so, and leads there.</summary>
    protected void ShowRank()
    {
        m_GotoBtnText.Write(Language.Get("Treasure_Honour"));
        if (Model.fairyTreasureGetDict.TryGetValue(treasureId, out int rank)) m_LockedDescription.Write(Language.Get("FairyTreasure_1", rank));
    }

    protected void GoToRank()
    {
        VipModel.Instance.gotoVipLv = Model.fairyTreasureGetDict.GetValueOrDefault(treasureId);
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.VipRechargeFunc4);
    }

    /// <summary>What it does, in its own words, with what it gives now in their gaps.</summary>
    internal static string VerseOf(int treasure)
    {
        var model = TreasureModel.Instance;
        if (TreasureConfig.Get(treasure) is not { } row) return "";
        var strike = VIPKillNPCConfig.Get(Math.Max(1, model.vipKillNPCTreasure.level));
        int first = model.TryGetTreasure(treasure, out var own) && own.treasureStages is [{ propertyDict.Count: > 0 } stage, ..] ? stage.propertyDict.GetAt(0).Value : 0;
        object[] values = row.Verse.Any(static line => line.Contains("{1}")) ? [strike?.MinAtk ?? 0, strike?.MaxAtk ?? 0] : [first >= 100 ? first / 100 : first];
        return string.Join('\n', row.Verse.Select(line => string.Format(line, values)));
    }
}
