using Vexal.UI;
using static ItemTipUtility;

/// <summary>Header for items that aren't equipment: name, requirements and remaining time.</summary>
public class TipItemBaseInfoWidget : Component
{
    const int Diamonds = (int)Money.Diamonds;

    Picture? m_Label;
    Label m_ItemName, m_Type, m_Condition, m_SurplusTime;
    ItemBehaviour m_Item;
    UIRect m_ConditionContainer, m_SurplusTimeContainer;

    public void Display(BaseInfo baseInfo)
    {
        if (ItemConfig.Get(baseInfo.itemId) is not { } row) return;
        m_Label.SetActive(false);
        m_ItemName.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, false));
        m_Item.IfAlive()?.SetItem(row.ID, 1);
        m_Type.Write(row.ItemTypeName);
        var left = baseInfo.isPreview || row.ExpireTime < 1 ? "" : baseInfo.isOverdue ? Language.Get("EquipInfo_Overdued")
            : baseInfo.overdueSurplusTime >= 1
            ? Language.Get("ItemTip_EndsIn", TimeUtility.SecondsToConsumeRebate(baseInfo.overdueSurplusTime)) : "";
        m_SurplusTimeContainer.SetActive(left != "");
        m_SurplusTime.Write(left);
        m_ConditionContainer.SetActive(!baseInfo.isAuction);
        if (!baseInfo.isAuction) DisplayCondition(baseInfo, row);
    }

    void DisplayCondition(BaseInfo info, ItemConfig row)
    {
        var hero = PlayerDatas.Instance.baseData;
        if (info.moneyLimit >= 1)
            m_Condition.Write(Language.Get("OpenBoxCostMoney", info.moneyLimit),
                TipText.GetRequirementColour(UIHelper.GetMoneyCnt(Diamonds) >= (ulong)info.moneyLimit));
        else if (info.realmLimit > 0)
            m_Condition.Write(Language.Get("RealmLimit1", UIHelper.GetNumberedRealm(info.realmLimit)),
                TipText.GetRequirementColour(hero.realmLevel >= info.realmLimit));
        else m_Condition.Write($"{Language.Get("KnapS110")} {info.levelLimit}", TipText.GetRequirementColour(hero.LV >= row.UseLV));
    }
}

/// <summary>Header for equipment: name, strengthening level, stars and score.</summary>
public class TipEquipBaseInfoWidget : Component
{
    Picture m_Label, m_Realm;
    Label m_ItemName, m_ScoreOrType, m_SurplusTime, m_Star, m_DogzStarLabel;
    ItemBehaviour m_Item;
    UIRect m_RealmContainer, m_SurplusTimeContainer;

    public void Display(BaseInfo baseInfo)
    {
        if (ItemConfig.Get(baseInfo.itemId) is not { } row) return;
        bool isOfBeast = ItemLogicUtility.Instance.IsDogzEquip(row.ID);
        m_Label.SetActive(baseInfo.isEquiped);
        if (baseInfo.isEquiped) m_Label.SetSprite("Equiped_a");
        m_Star.Write(baseInfo is { isEquiped: true, star: >= 1 } && !isOfBeast ? Language.Get("EquipStarLevel", baseInfo.star) : "");
        m_DogzStarLabel.Write(isOfBeast ? DogzModel.Instance.GetStarLevelLabel(row.StarLevel) : "");
        DisplayName(baseInfo, row);
        m_Item.IfAlive()?.SetItem(row.ID, 1);
        m_ScoreOrType.Write(baseInfo.score == 0 ? row.ItemTypeName
            : Language.Get(baseInfo.isPreview ? "EquipWin_EquipPointText_2" : "EquipWin_EquipPointText_1") + baseInfo.score);
        var realm = row.RealmLimit > 0 ? RealmConfig.Get(row.RealmLimit) : null;
        m_RealmContainer.SetActive(realm is not null);
        if (realm is not null) m_Realm.SetSprite(realm.Img);
        m_SurplusTimeContainer.SetActive(row.ExpireTime >= 1);
        m_SurplusTime.Write(baseInfo.isOverdue ? Language.Get("EquipInfo_Overdued")
            // The hero doesn't have the piece yet, so the full duration is shown.
            : baseInfo.overdueSurplusTime < 1 ? Language.Get("Tip1", TimeUtility.SecondsToConsumeRebate(row.ExpireTime))
            : Language.Get("ItemTip_EndsIn", TimeUtility.SecondsToConsumeRebate(baseInfo.overdueSurplusTime)));
    }

    void DisplayName(BaseInfo info, ItemConfig row)
    {
        var name = row.ItemName + (info.strengthenLevel >= 1 ? $"+{info.strengthenLevel}" : "");
        if (row.SuiteiD < 1) m_ItemName.Write(name, UIHelper.GetUIColor(row.ItemColor, false));
        else m_ItemName.Write($"{UIHelper.AppendColor(TextColType.Green, EquipModel.GetSuitName(row.LV))} {UIHelper.AppendColor(row.ItemColor, name)}".TrimStart(),
            UIHelper.GetUIColor(TextColType.White));
    }
}

/// <summary>Description of an item, and how often it was used today.</summary>
public class TipItemDescriptionWidget : Component
{
    Label m_Description, m_UseState;

    public void Display(int itemId)
    {
        if (ItemConfig.Get(itemId) is not { } row) return;
        var (text, model) = (row.Description ?? "", ItemTipsModel.Instance);
        Fill("{Exp}", () => UIHelper.ReplaceLargeNum(model.GetAddExpValue(row.EffectValueA1, row.EffectValueB1)));
        Fill("{FightPower}", () => $"{model.GetFightPower(itemId)}");
        Fill("{ShareNum}", () => model.GetShareNumItemDes(itemId));
        Fill("{Rune}", () => GetRuneNames(itemId));
        m_Description.Write(UIHelper.ReplaceNewLine(text));
        m_UseState.SetActive(false);

        void Fill(string placeholder, Func<string> getText) { if (text.Contains(placeholder)) text = text.Replace(placeholder, getText()); }
    }

    /// <summary>Names of the runes that the item can give, one for each attribute.</summary>
    static string GetRuneNames(int itemId)
    {
        var (runes, types, names) = (RuneModel.Instance, new HashSet<int>(), "");
        foreach (int rune in runes.GetUnlockRunes())
            if (runes.IsExistInRandomRunes(itemId, rune) && RuneConfig.Get(rune)?.AttrType is [var type, ..] && types.Add(type))
                names += ItemConfig.Get(rune)?.ItemName + "\n";
        return names;
    }

    public void DisplayUseState(int usedCount, int maxCount)
    {
        m_UseState.SetActive(maxCount >= 1);
        if (maxCount >= 1) m_UseState.Write(Language.Get("BoxUseCntTip", $"{usedCount}/{maxCount}"),
            TipText.GetRequirementColour(usedCount < maxCount));
    }
}

/// <summary>The job and the slot of a piece of equipment.</summary>
public class TipJobAndPlaceWidget : Component
{
    Label m_Job, m_EquipPlace;

    public void Display(int itemId)
    {
        if (ItemConfig.Get(itemId) is not { } row) return;
        m_Job.Write(Language.Get("EquipWin_JobTitleText_1") + (JobNameConfig.Get(row.JobLimit)?.name ?? Language.Get("StoreWin110")));
        string place = Language.Get("EquipWin_PartTitleText_1") + UIHelper.GetEquipPlaceName(row.EquipPlace);
        m_EquipPlace.Write(EquipModel.Instance.GetEquipSet(row.LV) is { } set
            ? $"{place}\n{Language.Get("ItemTip_GearSet", UIHelper.GetNumberedRealm(set.realm))}" : place);
    }
}

/// <summary>Shows until when the item can be auctioned.</summary>
public class TipAuctionTipWidget : Component
{
    Label m_OverdueTime;

    [PublicApi] public void Display(DateTime overDueTime) => m_OverdueTime.Write(overDueTime > TimeUtility.ServerNow
        ? Language.Get("AuctionTip1", overDueTime.ToString(Language.Get("TimeFormat"))) : Language.Get("EquipInfo_Overdued"));
}
