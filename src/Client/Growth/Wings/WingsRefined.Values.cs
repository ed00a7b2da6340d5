namespace Vexal.UI;

// Experience from the selected materials, and a preview of the result.
public partial class WingsRefined
{
    const int PlainFeatherId = 3807, DownFeatherId = 3808;

    static int _currentRefining => Math.Min(CurrentExp, _currentRefiningAll);
    static int CurrentExp => WornWings?.GetUseDataFirstValue(ItemUseDataKey.wingProgressValue) ?? 0;
    static int _currentRefiningAll => StrengthenModel.GetMaxExp(WornWings);
    static int Phase => WornWings?.config?.LV ?? 0;

    /// <summary>Experience that the worn wings get from old wings.</summary>
    static int GetWingRefiningValue(ItemModel wings)
    {
        var counts = wings.GetUseData(ItemUseDataKey.wingMaterialItemCount) ?? [];
        var materials = (wings.GetUseData(ItemUseDataKey.wingMaterialItemID) ?? []).Zip(counts);
        return WingRefineExpConfig.GetInheritedExp(wings.GetUseDataFirstValue(ItemUseDataKey.wingProgressValue), materials, wings.config?.LV
            ?? 0, Phase,
            WingRefineExpConfig.Get);
    }

    /// <summary>Smallest and largest experience from a stack.</summary>
    static (int Low, int High) GetExpRange(ItemModel item)
    {
        if (WingRefineExpConfig.Get((int)item.itemId) is not { } row) return default;
        int inheritedExp = item.GetUseData(ItemUseDataKey.wingProgressValue) is null ? 0 : GetWingRefiningValue(item);
        return row.GetExp(Phase) is { } fixedExp ? (fixedExp * item.count + inheritedExp, fixedExp * item.count + inheritedExp)
            : (row.EXPlower * item.count + inheritedExp, row.EXPupper * item.count + inheritedExp);
    }

    static int GetMaxExp(ItemModel item) => GetExpRange(item).High;
    IEnumerable<ItemModel> SelectedMaterials => materialStacks.Where(item => _DevourDIc.ContainsKey(item.gridIndex));
    bool IsAbsorb => _currentRefining + SelectedMaterials.Sum(GetMaxExp) < _currentRefiningAll;

    /// <summary>
    /// Selects materials automatically: feathers first, then wings at least two generations older than the best ones. Newer wings are never
    /// selected, because the player may still want to wear them.
    /// </summary>
    void WingClassify()
    {
        if (WornWings is null) return;
        var generations = RolePromoteModel.Instance.wingLv2GenerDict;
        int GetGeneration(ItemModel? wings) => generations.GetValueOrDefault(WingRefineExpConfig.Get((int)(wings?.itemId ?? 0))?.WingsPhase ?? 0);
        int highest = Math.Max(GetGeneration(WornWings), materialStacks.Select(GetGeneration).DefaultIfEmpty().Max()),
            newestOldGeneration = highest <= 2 ? 1
            : highest - 2;
        var proposed = materialStacks.Where(item => WingRefineExpConfig.Get((int)item.itemId) is { } row
            && (row.WingsPhase < 1 || generations.ContainsKey(row.WingsPhase) && GetGeneration(item) <= newestOldGeneration))
            .OrderByDescending(static item => item.itemId is PlainFeatherId or DownFeatherId).ThenByDescending(GetMaxExp);
        foreach (var item in proposed) if (IsAbsorb) _DevourDIc[item.gridIndex] = item.guid;
    }

    /// <summary>Attributes at the given experience: health as a plain value, damage in hundredths of a percent.</summary>
    static (int Flat, int Share) GetAttributes(int exp)
    {
        var (row, wings) = (WingRefineAttrConfig.GetWingRefineModel(Phase), WornWings?.config);
        if (row is not { EXPupper: > 0 } || wings is null) return default;
        long cappedExp = Math.Min(exp, row.EXPupper);
        return ((int)((cappedExp * row.Ability1Value + row.EXPupper - 1) / row.EXPupper) + wings.EffectValueA1,
            (int)(cappedExp * row.Ability2Value / row.EXPupper) + wings.EffectValueA2);
    }

    static string Percent(int hundredths) => $"{Math.Round(hundredths / 100m, 2)}%";

    void RefiningDegrees(bool isNews)
    {
        int cap = Math.Max(1, _currentRefiningAll);
        if (isNews) m_UIEffect1.IfAlive()?.Play();
        _PmgressText.Write(Language.Get("Growth_Experience", CurrentExp, _currentRefiningAll));
        FullTxt.SetActive(_currentRefining >= _currentRefiningAll);
        if (_Pmgressbar.IfAlive() is { } bar) bar.Value = (float)_currentRefining / cap;
        WText.Write(Language.Get("EquipReinforceWin_WingRefLv_1", (_currentRefining * 100 + cap - 1) / cap));
        var (flat, share) = GetAttributes(_currentRefining);
        _AttrNameTextNum2.Write($"{flat}");
        _AttrNameTextNum1.Write(Percent(share));
    }

    /// <summary>The buttons say what they consume: the first selected stack, or all of them.</summary>
    void ShowFirstMaterial()
    {
        var first = _DevourDIc.Count > 0 ? Packs.GetItemByGuid(_DevourDIc.GetAt(0).Value) : null;
        _refiningBtn.SetCaption(first is null ? Language.Get("Wings_FeedOne")
            : Language.Get(_DevourDIc.Count > 1 ? "Wings_FeedOnlyFirst" : "Wings_FeedFirst", first.count, first.config?.ItemName));
        int wings = SelectedMaterials.Where(static item => item.config?.Type == ItemTypes.Wings).Sum(static item => item.count);
        int others = SelectedMaterials.Sum(static item => item.count) - wings;
        _KeyRefiningBtn.SetCaption(Language.Get((others, wings) switch
        {
            (0, 0) => "Wings_FeedNone",
            (_, 0) => "Wings_FeedAll",
            (0, _) => "Wings_FeedWings",
            _ => "Wings_FeedAllWings",
        }, others, wings));
        foreach (var button in (PressButton?[])[_refiningBtn, _KeyRefiningBtn]) if (button.IfAlive() is { } live) live.LooksDisabled = first is null;
    }

    /// <summary>Previews the gain from the selected materials as a range.</summary>
    void PreviewTheValue()
    {
        ShowFirstMaterial();
        bool hasSelection = WornWings is not null && _DevourDIc.Count > 0;
        foreach (var text in (Label?[])[PlusNum, PlusNum1, PlusNum2]) text.SetActive(hasSelection);
        if (!hasSelection) return;
        var (low, high) = (SelectedMaterials.Sum(static item => GetExpRange(item).Low), SelectedMaterials.Sum(static item => GetExpRange(item).High));
        var (now, min, max) = (GetAttributes(_currentRefining), GetAttributes(_currentRefining + low), GetAttributes(_currentRefining + high));
        PlusNum.Write(Language.Get(low == high ? "Wings_Exp" : "Wings_ExpRandom", FormatRange($"{low}", $"{high}")));
        PlusNum1.Write(FormatRange(Percent(min.Share - now.Share), Percent(max.Share - now.Share)));
        PlusNum2.Write(FormatRange($"{min.Flat - now.Flat}", $"{max.Flat - now.Flat}"));

        static string FormatRange(string low, string high) => low == high ? $"+{low}" : $"+{low} to +{high}";
    }
}
