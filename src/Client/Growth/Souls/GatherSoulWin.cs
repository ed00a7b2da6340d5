using System.Collections;

namespace Vexal.UI;

/// <summary>The soul holes with their souls, and the soul pack.</summary>
public class GatherSoulWin : Window
{
    const int FlyEffect = 3076, EffectQueue = 2200, FlyEffectCount = 3;
    const float FlyEffectInterval = 0.1f, FlySeconds = 1;

    int m_PackLineCount = 5;
    GatherSoulHoleBehaviour[] m_GatherSoulHoles;
    /// <summary>Lines between neighbouring holes. They turn gold when both holes are filled.</summary>
    TreeObject[] m_Ties;
    ScrollerController m_Pack;
    Label m_PackCount, m_SoulDust, m_SoulSplinters, m_SoulCore;
    PointerDownUp m_TouchDust, m_TouchSplinters, m_TouchCore;
    PressButton m_GetSoul, m_GotoCompose, m_Resolve, m_ViewProperty;

    readonly List<UIEffect> flyEffects = [];
    readonly List<Routine> flyRoutines = [];
    /// <summary>Position of the soul that is being resolved. The effect starts there.</summary>
    Vector3? resolvePosition;

    static GatheringSoulModel Model => GatheringSoulModel.Instance;
    static VirtualPackModel Packs => VirtualPackModel.Instance;

    protected override void AddListeners()
    {
        m_Pack.OnRefreshCell += static (_, cell) => ((GatherSoulPackCell)cell).Display(Model.packIndexs);
        m_GetSoul.SetListener(GetSoul);
        m_GotoCompose.SetListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.GatherSoul271));
        m_Resolve.SetListener(static () => WindowCenter.Instance.Open<GatherSoulResolveWin>());
        m_ViewProperty.SetListener(ViewProperty);
        m_TouchDust.AddPointerDownListener(() => ViewMoneyType(Money.SoulDust, m_TouchDust));
        m_TouchSplinters.AddPointerDownListener(() => ViewMoneyType(Money.SoulSplinters, m_TouchSplinters));
        m_TouchCore.AddPointerDownListener(() => ViewMoneyType(Money.SoulCores, m_TouchCore));
        ListenWhileOpen(Model, nameof(GatheringSoulModel.gatherSoulHoleRefresh), OnHoleChanged);
        ListenWhileOpen(Model, nameof(GatheringSoulModel.gatherSoulHolesRefresh), DisplayLinks);
        ListenWhileOpen(Model, nameof(GatheringSoulModel.gatherSoulPackRefresh), DisplayPack);
        ListenWhileOpen(Model, nameof(GatheringSoulModel.prepareResolveEvent), OnPrepareResolve);
        ListenWhileOpen(typeof(DTC0721_tagMakeItemAnswer), nameof(DTC0721_tagMakeItemAnswer.MakeItemAnswerEvent), OnMakeItemAnswer);
        ListenWhileOpen(RedpointCenter.Instance, nameof(RedpointCenter.redpointValueChangeEvent), OnRedpointChanged);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), OnHeroDataChanged);
        // The request may have been lost. The next answer then belongs to another soul.
        RefreshAfterReconnect(() => resolvePosition = null);
    }

    protected override void OnPreOpen()
    {
        foreach (var hole in m_GatherSoulHoles) hole.Display();
        DisplayLinks();
        if (m_Pack.GetNumberOfCells() == 0) m_Pack.Fill((Packs.GetPackCapacity(PackType.GatherSoul) + m_PackLineCount - 1) / m_PackLineCount);
        m_Pack.JumpIndex(0);
        DisplayPack();
        DisplayMoney();
    }

    protected override void OnPreClose()
    {
        WindowCenter.Instance.Close<GatherSoulTotalPropertyWin>();
        foreach (var flight in flyRoutines) StopRoutine(flight);
        foreach (var effect in flyEffects) effect.StopImediatly();
        flyRoutines.Clear();
        flyEffects.Clear();
        resolvePosition = null;
    }

    void OnHoleChanged(int hole) => Array.Find(m_GatherSoulHoles, one => one.Hole == hole).IfAlive()?.Refresh();

    void DisplayLinks()
    {
        for (int i = 0; i < m_Ties.Length; i++) m_Ties[i].Active = Model.TryGetItem(i, out _) && Model.TryGetItem((i + 1) % m_Ties.Length, out _);
    }

    void DisplayPack()
    {
        m_Pack.m_Scorller.RefreshVisible();
        m_PackCount.Text = $"{Packs.GetPackItemCount(PackType.GatherSoul)} / {Packs.GetPackCapacity(PackType.GatherSoul)}";
    }

    void DisplayMoney()
    {
        static string GetAmount(Money money) => UIHelper.ReplaceLargeNum(UIHelper.GetMoneyCnt(money));
        m_SoulDust.Text = GetAmount(Money.SoulDust);
        m_SoulSplinters.Text = GetAmount(Money.SoulSplinters);
        m_SoulCore.Text = GetAmount(Money.SoulCores);
    }

    void OnHeroDataChanged(PlayerDataType type)
    {
        if (type is PlayerDataType.CDBPlayerRefresh_SoulDust or PlayerDataType.CDBPlayerRefresh_SoulSplinters
            or PlayerDataType.CDBPlayerRefresh_SoulCore)
            DisplayMoney();
    }

    void OnRedpointChanged(int id)
    {
        if (id != Model.equipRedpoint.id && id != Model.replaceRedpoint.id && id != Model.levelUpRedpoint.id) return;
        foreach (var hole in m_GatherSoulHoles) hole.DisplayRedpoint();
        foreach (var soul in VisibleSouls) soul.ShowBest();
    }

    IEnumerable<GatherSoulItemBehaviour> VisibleSouls => m_Pack.Owner.FindAllBelow<GatherSoulItemBehaviour>(false);

    static void GetSoul()
    {
        DailyQuestModel.Instance.wannaLookDailyQuest = DailyQuestType.GatherSoul;
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.DailyQuestFunc1);
    }

    static void ViewProperty()
    {
        if (WindowCenter.Instance.IsOpen<GatherSoulTotalPropertyWin>()) WindowCenter.Instance.Close<GatherSoulTotalPropertyWin>();
        else WindowCenter.Instance.Open<GatherSoulTotalPropertyWin>();
    }

    static void ViewMoneyType(Money money, Component beside)
    {
        var position = beside.At.Position;
        (SystemMoneyRemindWin.moneyType, SystemMoneyRemindWin.position) = ((int)money, new(position.X, position.Y));
        WindowCenter.Instance.Open<SystemMoneyRemindWin>();
    }

    void OnPrepareResolve(PackType pack, int index) =>
        resolvePosition = VisibleSouls.FirstOrDefault(soul => soul.displayItem.packType == pack && soul.displayItem.index == index)?.At.Position;

    void OnMakeItemAnswer(H0721_tagMakeItemAnswer answer)
    {
        if (answer.MakeType != (byte)MakeType.GatherSoulDecompose || resolvePosition is not { } from) return;
        resolvePosition = null;
        if (StartRoutine(Fly(from, m_TouchDust.At.Position)) is { } flight) flyRoutines.Add(flight);
    }

    /// <summary>An effect flies from the resolved soul to the soul dust counter.</summary>
    IEnumerator Fly(Vector3 from, Vector3 to)
    {
        float distance = Vector3.Distance(from, to);
        if (distance == 0) yield break;
        var direction = (to - from) / distance;
        for (int i = 0; i < FlyEffectCount; i++)
        {
            yield return Waits.Seconds(FlyEffectInterval);
            if (EffectMgr.Instance.PlayUIEffect(FlyEffect, EffectQueue, At, true) is not { } effect) yield break;
            flyEffects.Add(effect);
            effect.At.Position = from;
            var flight = effect.Owner.GetOrAdd<BezierMove>();
            flight.duration = FlySeconds;
            flight.Begin(from, from + new Vector3(-direction.Y, direction.X, 0) * Chance.Float(-distance, distance) * 0.3f + direction * distance
                * 0.4f, to, () =>
            {
                flyEffects.Remove(effect);
                effect.Stop();
                flight.Destroy();
            });
        }
    }
}
