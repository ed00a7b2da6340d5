namespace Vexal.UI;

/// <summary>Fairy treasures, which the hero gets by VIP level, daily sign-in or suitable equipment.</summary>
public class FairyTreasureWin : TreasurePageWin
{
    FairyTreasureCollectPanel? m_TreasureFairyBehaviour;

    protected override void Display(bool isNew)
    {
        m_TreasureFairyBehaviour.IfAlive()?.Dispose();
        m_TreasureFairyBehaviour.IfAlive()?.Display(Model.selectedTreasure, isNew);
    }

    protected override void OnPreClose()
    {
        m_TreasureFairyBehaviour.IfAlive()?.Dispose();
        base.OnPreClose();
    }
}

/// <summary>Contains one view for each way of getting a fairy treasure, and shows the one that fits.</summary>
public class FairyTreasureCollectPanel : Component
{
    /// <summary>The views. The layout assigns treasure ids to each of them.</summary>
    FairyTreasureCollect?[] m_TreasureContainers = [];

    public void Display(int treasureId, bool tween)
    {
        foreach (var view in m_TreasureContainers)
        {
            bool isShown = view.IfAlive()?.m_Treasures.Contains(treasureId) == true;
            view.SetActive(isShown);
            if (isShown) view.IfAlive()?.Display(treasureId, tween);
        }
    }

    public void Dispose()
    {
        foreach (var view in m_TreasureContainers)
        {
            view.SetActive(false);
            view.IfAlive()?.Dispose();
        }
    }
}

/// <summary>Base class of the views: how the hero gets the treasure, and what it does.</summary>
public abstract class FairyTreasureCollect : Component
{
    protected Label? m_TreasureStory, m_GotoBtnText, m_FightPower, m_LockedDescription;
    protected PressButton? m_GotoGet;
    protected UIRect? m_ContainerFight, m_ContainerLocked;
    protected PositionTween? m_StoryTween;
    /// <summary>Ids of the treasures that use this view. Set in the layout.</summary>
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
        m_TreasureStory.Write(GetEffectText(treasureId));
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

    protected static void Play(PositionTween? tween, bool isAnimated)
    {
        if (tween.IfAlive() is not { } live) return;
        if (isAnimated && live.Owner.IsActiveInTree) live.Play(); else live.SetEndState();
    }

    protected void ShowPower(int power)
    {
        m_FightPower.Write($"{power}");
        m_ContainerFight.SetActive(power >= 1 && IsOwn);
    }

    /// <summary>Shows the VIP level that brings the treasure.</summary>
    protected void ShowVipLevel()
    {
        m_GotoBtnText.Write(Language.Get("Treasure_Honour"));
        if (Model.fairyTreasureGetDict.TryGetValue(treasureId, out int vipLevel))
            m_LockedDescription.Write(Language.Get("FairyTreasure_1", vipLevel));
    }

    protected void OpenVipWindow()
    {
        VipModel.Instance.gotoVipLv = Model.fairyTreasureGetDict.GetValueOrDefault(treasureId);
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.VipRechargeFunc4);
    }

    /// <summary>
    /// Description of the treasure's effect, with the current values filled in: {0} is its first attribute, {1} its damage against monsters.
    /// </summary>
    internal static string GetEffectText(int treasure)
    {
        var model = TreasureModel.Instance;
        if (TreasureConfig.Get(treasure) is not { } row) return "";
        var monsterDamage = VIPKillNPCConfig.Get(Math.Max(1, model.vipKillNPCTreasure.level));
        int first = model.TryGetTreasure(treasure, out var data) && data.treasureStages is [{ propertyDict.Count: > 0 } stage, ..]
            ? stage.propertyDict.GetAt(0).Value : 0;
        return string.Join('\n', row.Verse.Select(line => string.Format(line, first >= 100 ? first / 100 : first, monsterDamage?.DamageText)));
    }
}
