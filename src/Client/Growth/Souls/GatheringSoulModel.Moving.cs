namespace Vexal.UI;

// Placing and removing souls, and the actions of a soul's tip.
public partial class GatheringSoulModel
{
    const string ConfirmTitleKey = "Mail101";

    static void SendEquipPack(PackType from, int fromIndex, PackType to, int toIndex) =>
        GameNetSystem.Instance.SendInfo(new C073D_tagCPackItemExchange
    {
        SrcBackpack = (byte)from, SrcIndex = (ushort)fromIndex, DesBackPack = (byte)to, DestIndex = (ushort)toIndex,
    });

    static void SendPlace(GatherSoulItem item, int hole) => SendEquipPack(PackType.GatherSoul, item.index, PackType.InterimPack, hole);
    static void SendRemove(int hole) => SendEquipPack(PackType.InterimPack, hole, PackType.GatherSoul, 0);

    /// <summary>Places the soul in the first empty hole that accepts it.</summary>
    public void ExecuteEquipSoul(GatherSoulItem item)
    {
        if (EmptyHoles.Where(hole => SatisfyEquipSoul(item, hole)).ToArray() is [var first, ..]) SendPlace(item, first);
    }

    public void ExecuteEquipSoul(GatherSoulItem item, int hole) { if (CanPlace(item, hole)) PlaceSoul(item, hole); }

    /// <summary>Replaces a soul that shares an attribute. There is only one core hole, so a core soul always replaces the current one.</summary>
    public void ExecuteReplaceSoul(GatherSoulItem item)
    {
        int[] fitting = item.itemType == SoulRules.Core ? [coreHole] : [.. Holes.Where(hole => SatisfyEquipSoul(item, hole))];
        if (fitting is [var first, ..]) TryExecuteReplaceSoul(first, item);
        else SysNotifyMgr.Instance.ShowTip("GatherSoulHouseDoes");
    }

    public void TryExecuteReplaceSoul(int hole, GatherSoulItem item)
    {
        if (TryGetItem(hole, out var worn) && worn.itemType == item.itemType) PlaceSoul(item, hole);
    }

    /// <summary>
    /// Places the soul. Souls in other holes that share an attribute with it are removed before, if the player agrees and the pack has room for them.
    /// </summary>
    void PlaceSoul(GatherSoulItem item, int hole)
    {
        var toRemove = FindSoulsWithSameAttribute(item.id, hole);
        if (toRemove.Length == 0) { SendPlace(item, hole); return; }
        if (!CheckPackRoom(toRemove.Length)) return;
        var chosen = item.Copy();
        int power = GetPower(item.id, item.level) - toRemove.Sum(soul => GetPower(soul.id, soul.level))
            - (TryGetItem(hole, out var worn) ? GetPower(worn.id, worn.level) : 0);
        ConfirmCancel.ShowPopConfirm(Language.Get(ConfirmTitleKey),
            Language.Get("Soul_RemovesOthers", ColouredName(item.id), JoinNames(toRemove), $"{power:+0;-0;0}"), yes =>
        {
            // Meanwhile the pack can have changed.
            if (!yes || GetPackSoul(chosen.index)?.id != chosen.id) return;
            foreach (var other in FindSoulsWithSameAttribute(chosen.id, hole)) SendRemove(other.index);
            SendPlace(chosen, hole);
        });
    }

    static string JoinNames(GatherSoulItem[] souls) => string.Join(Language.Get("ListAnd"), souls.Select(static soul => ColouredName(soul.id)));

    GatherSoulItem[] FindSoulsWithSameAttribute(int id, int exceptHole) =>
        [.. EquippedSouls.Where(other => other.index != exceptHole && other.ExistSameProperty(id))];

    /// <summary>
    /// Names of the equipped souls that the hero must remove to equip this core soul, or an empty text if there are none. Players need to know it
    /// before they choose a core soul.
    /// </summary>
    public string GetSoulsRemovedByCore(int id) =>
        ItemConfig.Get(id)?.Type == SoulRules.Core ? JoinNames(FindSoulsWithSameAttribute(id, coreHole)) : "";

    /// <summary>
    /// The names of the equipped souls that a new core soul would replace, and how much power the hero gains or loses by it once the new soul has the
    /// level of his best one. Dismantled souls give back what their levels have cost.
    /// </summary>
    internal (string Names, int Power, int Level) GetCoreReplacement(int id)
    {
        GatherSoulItem[] replaced = [.. EquippedSouls.Where(other => other.index == coreHole || other.ExistSameProperty(id))];
        int level = EquippedSouls.Select(static soul => soul.level).DefaultIfEmpty(1).Max();
        return (JoinNames(replaced), GetPower(id, level) - replaced.Sum(soul => GetPower(soul.id, soul.level)), level);
    }

    int GetPower(int id, int level) =>
        UIHelper.GetFightPower(Rules.GetAttributes(id).ToDictionary(static type => type, type => GetPropertyValue(id, type, level)));

    static bool CheckPackRoom(int souls)
    {
        if (Packs.GetPackRemainCount(PackType.GatherSoul) >= souls) return true;
        SysNotifyMgr.Instance.ShowTip("GeRen_qorth_676165", (int)PackType.GatherSoul);
        return false;
    }

    public void ExecutePutOffSoul(GatherSoulItem item) { if (item.placeType == GatherSoulItem.InHole && CheckPackRoom(1)) SendRemove(item.index); }

    static void CloseTip() => WindowCenter.Instance.Close<GatherSoulTipWin>();

    public void HandleSoulTipFunc(ItemOperateType type, GatherSoulItem item)
    {
        switch (type)
        {
            case ItemOperateType.compose: OpenCompose(item); break;
            case ItemOperateType.Resolve or ItemOperateType.dismantle:
                bool isBest = type == ItemOperateType.Resolve && item.itemType != SoulRules.Essence && IsBestSoul(item, item.placeType, item.index);
                if (isBest || item.itemColor >= RARA_GATHERSOUL_QUALITY) ConfirmResolve(item, isBest); else ExecuteResolve(item);
                break;
            case ItemOperateType.Wear: Wear(item); break;
            case ItemOperateType.Replace:
                CloseTip();
                ExecuteReplaceSoul(item);
                break;
        }
    }

    static void OpenCompose(GatherSoulItem item)
    {
        if (!FuncOpen.Instance.IsFuncOpen(FuncIds.SoulCompose)) { FuncOpen.Instance.ProcessorFuncErrorTip(FuncIds.SoulCompose); return; }
        CloseTip();
        ComposeModel.jumpGatherSoulItem = item.DisplayItem;
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.GatherSoul271);
    }

    void ConfirmResolve(GatherSoulItem item, bool isBest)
    {
        var shown = item.Copy();
        ConfirmCancel.ShowPopConfirm(Language.Get(ConfirmTitleKey),
            Language.Get(isBest ? "BestGatherSoulResolveConfirm" : "RareSoulResolveConfirm", ColouredName(item.id)),
            yes => { if (yes) ExecuteResolve(shown); });
    }

    /// <summary>Places the soul in an empty hole. Core souls only fit into the core hole, other souls into the remaining ones.</summary>
    void Wear(GatherSoulItem item)
    {
        bool hasEmptyHole = item.itemType == SoulRules.Core ? EmptyHoles.Contains(coreHole) : EmptyHoles.Exists(hole => hole != coreHole);
        if (!hasEmptyHole) { SysNotifyMgr.Instance.ShowTip("NoneOfAnyEmptySoulHole"); return; }
        CloseTip();
        if (item.itemType == SoulRules.Core) PlaceSoul(item, coreHole); else ExecuteEquipSoul(item);
    }
}
