using System.Collections;

namespace Vexal.UI;

/// <summary>
/// Tip for a soul: its attributes, what it returns when resolved, and buttons for actions. It stays invisible until its layout is complete.
/// </summary>
public class GatherSoulTipWin : Window
{
    TreeObject m_EquipedSign, m_ContainerNone, m_ContainerGetWay;
    GatherSoulItemBehaviour m_Item;
    Label m_Name, m_EquipPlaceName, m_GetWay, m_ResolveTitle;
    PropertyBehaviour[] m_Propertys;
    /// <summary>Returned soul dust, splinters and cores.</summary>
    Label[] m_Returns;
    ScrollArea m_Scroller;
    PressButton[] m_Funcs;
    Label[] m_FuncBtnDisplays;
    TreeObject[] m_Redpoints;
    PressButton m_Close;

    static GatheringSoulModel Model => GatheringSoulModel.Instance;
    static ItemTipUtility.TipData? tipData => ItemTipUtility.mainTipData;

    protected override void AddListeners() => m_Close.SetListener(CloseClick);

    protected override void OnPreOpen()
    {
        At.Scale = Vector3.Zero;
        if (tipData is { } data) Display(data.itemId, data.gatherSoul);
    }

    protected override void OnActived()
    {
        base.OnActived();
        At.MoveLast();
        StartRoutine(Appear());
    }

    IEnumerator Appear()
    {
        yield return null;
        yield return null;
        At.Scale = Vector3.One;
    }

    void Display(int id, ItemTipUtility.GatherSoulInfo soul)
    {
        var row = ItemConfig.Get(id);
        bool isEssence = row?.Type == SoulRules.Essence;
        m_EquipedSign.Active = soul.packType == PackType.InterimPack;
        m_Item.Display(id, soul.level);
        m_Name.Write(row?.ItemName ?? "", UIHelper.GetUIColor(row?.ItemColor ?? 0, true));
        m_EquipPlaceName.Text = isEssence ? Language.Get("GatherSoulEssence")
            : $"{GatheringSoulModel.GetEquipHoleName(id)}, {Language.Get("Z1024", soul.level)}";
        m_Propertys.ShowSoul(id, soul.level);
        m_ContainerNone.Active = isEssence;
        string description = row?.Description ?? "", removedSouls = m_EquipedSign.Active ? "" : Model.GetSoulsRemovedByCore(id);
        if (removedSouls.Length > 0) description += "\n" + Language.Get("Soul_TipRemovesOthers", removedSouls);
        m_ContainerGetWay.Active = description.Length > 0;
        m_GetWay.Text = description;
        DisplayResolve(id, soul.level);
        DisplayFuncs(soul);
        m_Scroller.VerticalPosition = 1;
    }

    void DisplayResolve(int id, int level)
    {
        bool isComposed = GatherSoulComposeModel.Instance.TryGetCompose(id, out var recipe);
        m_ResolveTitle.Text = Language.Get(isComposed ? "GatherSoulTipResolve_1" : "GatherSoulTipResolve_2");
        int dust = isComposed && level <= 1 ? 0 : Model.GetResolveReturnCost(id, level, isComposed);
        foreach (var (label, count) in m_Returns.Zip([dust, recipe?.NeedSoulSplinters ?? 0, recipe?.NeedSoulCore ?? 0]))
        {
            label.Owner.At.Parent!.Owner.Active = count > 0;
            label.Text = $"+{count}";
        }
    }

    void DisplayFuncs(ItemTipUtility.GatherSoulInfo soul)
    {
        var all = tipData?.operates ?? [];
        for (int i = 0; i < m_Funcs.Length; i++)
        {
            m_Funcs[i].SetActive(i < all.Count);
            if (i >= all.Count) continue;
            var type = all[i];
            m_Funcs[i].SetListener(() => ItemTipUtility.GatherSoulOperate(type));
            m_FuncBtnDisplays[i].Text = Language.Get($"ItemHandle_{type}");
            m_Redpoints[i].Active = type switch
            {
                ItemOperateType.LevelUp =>
                    soul.packType == PackType.InterimPack && IsLit(Model.levelUpRedpoint) && soul.index == Model.levelUpRedpointHole,
                ItemOperateType.Replace =>
                    soul.packType == PackType.GatherSoul && IsLit(Model.replaceRedpoint) && soul.index == Model.replaceRedpointIndex,
                _ => false,
            };
        }
    }

    static bool IsLit(Redpoint point) => point.state == RedPointState.Simple;
}
