using System.Collections;

namespace Vexal.UI;

// Updates the parts of the window.
public partial class EquipStarWin
{
    void DisplayDynamicInfo(bool force)
    {
        if (force || Model.selectedLevel.dirty || Model.candidatePlaces.dirty) DisplayCandidateSlots(Model.selectedLevel.Fetch());
        bool hasChanged = Model.selectedPlace.dirty | Model.equipStarLevel.dirty | Model.normalMaterials.dirty | Model.starUpgradeProbability.dirty | Model.autoBuy.dirty;
        if (force || hasChanged) DisplayUpgrade();
        if (force || Model.stars.dirty) DisplayStars(Model.stars.Fetch());
    }

    void DisplayCandidateSlots(int level)
    {
        m_LevelContainer.IfAlive()?.Display(Sets.GetUnLockedEquipSets, level, static one => EquipSetStar.RootRedpointId
            + one * EquipSetStar.RedpointsPerSet);
        Model.candidatePlaces.Fetch();
        if (m_Places.IfAlive() is not { } list) return;
        list.Refresh();
        for (int i = 0; i < Model.candidatePlaces.Count; i++) list.AddCell(ScrollerDataType.Header, i);
        list.Restart();
    }

    void DisplayUpgrade()
    {
        int place = Model.selectedPlace.Fetch(), star = Model.equipStarLevel.Fetch();
        m_OperateContainer.SetActive(place != 0);
        m_EmptyContainer.SetActive(place == 0);
        if (place == 0) return;
        bool isLast = star >= Model.equipMaxStarLevel.Fetch();
        DisplayItem(star);
        DisplayMaterialSlots(star);
        DisplayPropertyPreview(star, isLast);
        m_StarUpgrade.SetActive(!isLast && Model.IsEquipPlaceUpgradable(Sets.GetEquip(Position)));
        m_MaxStarLevelHint.SetActive(isLast);
        DisplaySuccessRate(isLast);
    }

    void DisplayItem(int star)
    {
        var worn = PackModel.Instance.GetItemByGuid(Sets.GetEquip(Position));
        m_TargetEquip.SetActive(worn is not null);
        m_EquipStar.Write(worn is null || star < 1 ? "" : Language.Get("EquipStarLevel", star));
        if (worn is null) return;
        m_TargetEquip.IfAlive()?.Init(worn);
        m_TargetEquip.IfAlive()?.button.SetListener(() => ItemTipUtility.Show(worn.guid, true));
    }

    void DisplayMaterialSlots(int star)
    {
        var chosen = Model.normalMaterials.Fetch();
        var row = Model.IsEquipPlaceUpgradable(Sets.GetEquip(Position)) ? EquipStarConfig.Get(Position.x, Position.y, star + 1) : null;
        int first = (int)(PackModel.Instance.GetItemByGuid(chosen.FirstOrDefault())?.itemId ?? 0);
        m_MaterialSelect.IfAlive()?.Display(row is { CostEquipCnt: > 0 }, first);
        m_SpecialMaterial.IfAlive()?.Display(row?.CostItemDict.x > 0, row?.CostItemDict.x ?? 0, row?.CostItemDict.y ?? 0);
    }

    void DisplayPropertyPreview(int star, bool isLast)
    {
        bool canUpgrade = Model.IsEquipPlaceUpgradable(Sets.GetEquip(Position));
        m_EmptyHint.SetActive(!isLast && !canUpgrade);
        m_PropertyDetails.SetActive(isLast || canUpgrade);
        var now = EquipStarConfig.Get(Position.x, Position.y, star)?.BaseAttrInfo ?? [];
        var next = EquipStarConfig.Get(Position.x, Position.y, isLast ? star : star + 1)?.BaseAttrInfo ?? now;
        for (int i = 0; i < m_BasePropertys.Length; i++)
        {
            m_BasePropertys[i].SetActive(i < next.Length);
            if (i >= next.Length || PlayerPropertyConfig.Get(next[i].x) is not { } property) continue;
            int before = i < now.Length ? now[i].y : 0;
            m_BasePropertys[i].Write($"{property.Name} +{before}");
            var more = m_BasePropertys[i].IfAlive()?.Owner.Find("Number")?.Get<Label>();
            more.Write(next[i].y == before ? "" : $"+{next[i].y - before}");
        }
        var gains = EquipStarEffectTipModel.Instance.DisplayStarProperty(Position);
        for (int i = 0; i < m_LevelUpPropertys.Length; i++)
        {
            m_LevelUpPropertys[i].SetActive(i < gains.Count);
            if (i < gains.Count) m_LevelUpPropertys[i].Write(gains[i]);
        }
    }

    /// <summary>If missing material is bought, the success rate is 100 percent. Buying isn't available for jewellery slots.</summary>
    void DisplaySuccessRate(bool isLast)
    {
        bool isJewel = Position.y >= FirstJewelSlot;
        if (isJewel) Model.autoBuy.value = EquipStarModel.AutoBuyOff;
        int cost = Model.autoBuy.Fetch(), rate = Model.starUpgradeProbability.Fetch();
        bool isAutoBuyOn = cost != EquipStarModel.AutoBuyOff;
        if (isAutoBuyOn && rate >= 0) rate = FullRate;
        m_SuccessRate.Write(isLast || rate < 0 ? "" : Language.Get("EquipStar13", rate),
            UIHelper.GetUIColor(rate < MediumRate ? TextColType.Red : rate < HighRate ? TextColType.NavyBrown : TextColType.Green, true));
        m_AutoContainer.SetActive(!isLast && !isJewel && rate >= 0);
        if (m_Auto.IfAlive() is { } box && box.IsOn != isAutoBuyOn)
        {
            box.RemoveAllListeners();
            box.IsOn = isAutoBuyOn;
            box.SetListener(OnAutoBuyChanged);
        }
        if (!isAutoBuyOn) cost = Model.GetMissingPrice();
        bool canPay = (int)PlayerDatas.Instance.baseData.bindDiamond >= cost;
        m_AutoMoney.Write(cost == EquipStarModel.AutoBuyPending ? "" : cost == EquipStarModel.AutoBuyNotPossible ? Language.Get("StarAutoBuy2")
            : Language.Get("StartUpAutoBuy", UIHelper.AppendColor(canPay ? TextColType.Green : TextColType.Red, $"{cost}", true)));
    }

    const float DelayAfterSuccess = 2, StarAnimationSeconds = 0.4f, StartScale = 3;
    Routine? starRoutine;

    /// <summary>A new star lights up two seconds later, after the success window has shown it.</summary>
    void DisplayStars(List<EquipStarModel.Star> stars)
    {
        if (starRoutine is not null) StopRoutine(starRoutine);
        starRoutine = StartRoutine(AnimateStars([.. stars]));
    }

    IEnumerator AnimateStars(EquipStarModel.Star[] stars)
    {
        if (Array.Exists(stars, static star => star.newGet)) yield return Waits.Seconds(DelayAfterSuccess);
        for (int i = 0; i < m_Stars.Length; i++)
        {
            m_Stars[i].SetActive(i < stars.Length);
            if (i >= stars.Length || m_Stars[i].IfAlive() is not { } shown) continue;
            shown.SetSprite(stars[i].actived ? "Star_On" : "Star_Off");
            if (!stars[i].newGet) continue;
            shown.At.Scale = new(StartScale);
            PropertyAnimation.Scale(shown.At, Vector3.One, StarAnimationSeconds);
        }
    }
}
