using System.Collections;

namespace Vexal.UI;

/// <summary>Trains equipment slots. Training repeats until the player stops it, and its results are saved automatically.</summary>
public class EquipTrainWin : Window
{
    const float SaveDelay = 0.2f;

    EquipSetTabs m_LevelContainer;
    ScrollerController m_Places;
    ItemCell m_TargetEquip;
    Label m_EquipStar, m_TrainLevel, m_MaxTrainLevel, m_AutoTrain, m_MaterialCount, m_InevitableMaterialCount, m_EachTry, m_GuaranteeNote;
    ItemBehaviour m_Material, m_InevitableMaterial;
    UIRect m_DiamondContainer;
    Label m_DiamondCount;
    UIRect m_TrainableContainer, m_UnTrainableContainer, m_MaxLevelContainer, m_Costs;
    EquipTrainPropertyBarBehaviour?[] m_PropertyBarBehaviours = [];
    UIEffect m_EffectNormal, m_EffectMust;
    PressButton m_Train, m_UpdateLevel;
    Routine? saveRoutine;
    /// <summary>True while the button says "Stop".</summary>
    bool isShownAsStop;

    static EquipTrainModel Model => EquipTrainModel.Instance;
    static EquipModel Sets => EquipModel.Instance;
    static Int2 Position => new(Model.selectedLevel.value, Model.selectedPlace.value);

    protected override void AddListeners()
    {
        m_Train.AddListener(Train);
        m_UpdateLevel.AddListener(static () => Model.UpdateLevel(Position));
        if (m_Places.IfAlive() is { } list)
            list.OnRefreshCell += static (_, cell) => (cell as EquipTrainCandidateBehaviour)?.Display(Model.candidatePlaces[cell.index]);
    }

    protected override void OnPreOpen()
    {
        PackModel.Instance.refreshItemCountEvent += OnItemCountRefresh;
        Sets.OnSelectFuncSetEvent += OnSetChanged;
        if (Model.selectedLevel.value == 0) Model.SelectLevel(Model.GetRecommendEquipPosition().x);
        isShownAsStop = Model.autoTrain = false;
    }

    protected override void OnActived()
    {
        base.OnActived();
        DisplayDynamicInfo(true);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (IsShown) DisplayDynamicInfo(false);
    }

    protected override void OnPreClose()
    {
        PackModel.Instance.refreshItemCountEvent -= OnItemCountRefresh;
        Sets.OnSelectFuncSetEvent -= OnSetChanged;
        Model.autoTrain = false;
        StopSaving();
    }

    protected override void OnAfterClose() => Model.ResetOperateParams();
    static void OnSetChanged(int level) { if (Model.selectedLevel.value != level) Model.SelectLevel(level); }
    static void OnItemCountRefresh(PackType type, int index, int item) => Model.propertyBars.dirty = true;

    void DisplayDynamicInfo(bool force)
    {
        if (force || Model.selectedLevel.dirty) DisplayPlaces(Model.selectedLevel.Fetch());
        // The player himself has ended the training by selecting another slot.
        if (Model.selectedPlace.dirty) isShownAsStop = false;
        if (force || Model.selectedPlace.dirty | Model.propertyBars.dirty)
        {
            Model.selectedPlace.Fetch();
            DisplayItem();
            DisplayBars(Model.propertyBars.Fetch());
            DisplayMaterials();
        }
        if (force || Model.operateType.dirty) DisplayOperateButton(Model.operateType.Fetch());
        if (!Model.trainEffect.dirty) return;
        int effect = Model.trainEffect.Fetch();
        if (effect > 0) (effect == 2 ? m_EffectMust : m_EffectNormal).IfAlive()?.Play();
    }

    void DisplayPlaces(int level)
    {
        m_LevelContainer.IfAlive()?.Display(static () => Sets.GetUnLockedEquipSetsByFuncID(EquipTrainModel.TrainFunction), level,
            static one => EquipTrainSet.RootRedpointId + one * EquipTrainSet.RedpointsPerSet);
        if (m_Places.IfAlive() is not { } list) return;
        list.Refresh();
        for (int i = 0; i < Model.candidatePlaces.Count; i++) list.AddCell(ScrollerDataType.Header, i);
        list.Restart();
    }

    void DisplayItem()
    {
        var worn = PackModel.Instance.GetItemByGuid(Sets.GetEquip(Position));
        int star = EquipModel.starModel.GetEquipStarLevel(Position), maxLevel = Model.GetMaxTrainLevel(Position);
        m_TargetEquip.SetActive(worn is not null);
        m_EquipStar.Write(star < 1 ? "" : Language.Get("EquipStarLevel", star));
        m_TrainLevel.Write(Language.Get("EquipWash1", Math.Max(0, Model.GetTrainLevel(Position))));
        m_MaxTrainLevel.Write(worn is null ? "" : maxLevel < 0 ? Language.Get("EquipWash2") : Language.Get("EquipWash3", star, maxLevel));
        if (worn is null) return;
        m_TargetEquip.IfAlive()?.Init(worn);
        m_TargetEquip.IfAlive()?.button.SetListener(() => ItemTipUtility.Show(worn.guid, true));
    }

    void DisplayBars(List<EquipTrainPropertyBar> bars)
    {
        bool canTrain = bars.Count > 0 && bars[0].trainState != EquipTrainModel.TrainState.Empty;
        m_TrainableContainer.SetActive(canTrain);
        m_UnTrainableContainer.SetActive(!canTrain);
        bool isLast = bars.Count > 0 && bars[0].trainState == EquipTrainModel.TrainState.MaxLevel;
        m_MaxLevelContainer.IfAlive()?.Get<Label>().Write(Language.Get(isLast ? "Train_Last" : "Train_NoMore"));
        for (int i = 0; i < m_PropertyBarBehaviours.Length; i++) if (canTrain && i < bars.Count)
            m_PropertyBarBehaviours[i].IfAlive()?.Display(i, bars[i]);
    }

    void DisplayMaterials()
    {
        var material = Model.GetTrainMaterial(Position);
        m_Costs.SetActive(material.x > 0);
        Show(m_Material, m_MaterialCount, material.x, material.y, material.z);
        if (m_Train.IfAlive() is { } train) train.LooksDisabled = material.y < material.z && !Model.autoTrain;
        int guaranteedCost = Model.CalculateInevitableMaterialCount(Position), item = GeneralDefine.equipTrainMustItemId;
        int owned = PackModel.Instance.GetItemCountByID(PackType.Item, item, true),
            diamonds = (guaranteedCost - owned) * Model.GetInevitableMaterialPrice();
        m_GuaranteeNote.Write(Language.Get("Train_TickCost", Model.GetInevitableMaterialCount(Position, 1), ItemConfig.Get(item)?.ItemName));
        Show(m_InevitableMaterial, m_InevitableMaterialCount, guaranteedCost > 0 ? item : 0, owned, guaranteedCost);
        (int Item, int Count)[] costs = [(material.x, material.z), (item, guaranteedCost)];
        m_EachTry.Write(Language.Get("Train_Each", string.Join(", ", costs.Where(static one => one.Item > 0 && one.Count > 0)
            .Select(static one => Language.Get("Train_EachItem", one.Count, ItemConfig.Get(one.Item)?.ItemName)))));
        // Missing items are paid in diamonds.
        m_DiamondContainer.SetActive(diamonds > 0);
        if (diamonds > 0) m_DiamondCount.Write($"{diamonds}");
    }

    static void Show(ItemBehaviour? cell, Label? count, int item, int owned, int needed)
    {
        cell.SetActive(item > 0);
        count.SetActive(item > 0);
        if (item == 0) return;
        cell.IfAlive()?.SetItem(item, 1);
        count.Write($"{owned} / {needed}", UIHelper.GetUIColor(owned < needed ? TextColType.Red : TextColType.Green, true));
    }

    void DisplayOperateButton(EquipTrainModel.TrainOperateType operation)
    {
        bool canTrain = operation is EquipTrainModel.TrainOperateType.Train or EquipTrainModel.TrainOperateType.Save;
        StopSaving();
        if (!canTrain) Model.autoTrain = false;
        if (operation == EquipTrainModel.TrainOperateType.Save) saveRoutine = StartRoutine(Co_SaveTrain());
        else if (operation == EquipTrainModel.TrainOperateType.Train && Model.autoTrain) TrainEx();
        m_Train.SetActive(canTrain);
        m_UpdateLevel.SetActive(operation == EquipTrainModel.TrainOperateType.LevelUp);
        m_MaxLevelContainer.SetActive(operation == EquipTrainModel.TrainOperateType.Max);
        WriteButton();
    }

    void WriteButton(bool afterPress = false)
    {
        if (isShownAsStop && !Model.autoTrain && !afterPress) Pointer.IgnoreLatePress(m_Train.Owner);
        isShownAsStop = Model.autoTrain;
        m_AutoTrain.Write(Language.Get(isShownAsStop ? "equipAutoTrain2" : "equipAutoTrain1"));
    }

    IEnumerator Co_SaveTrain()
    {
        yield return Waits.Seconds(SaveDelay);
        Model.Save(Position);
    }

    void StopSaving()
    {
        if (saveRoutine is not null) StopRoutine(saveRoutine);
        saveRoutine = null;
    }

    void Train()
    {
        if (Model.autoTrain) Model.autoTrain = false;
        else TrainEx();
        WriteButton(afterPress: true);
    }

    static void TrainEx()
    {
        var bars = Model.propertyBars.Fetch();
        Model.Train(Position, [.. bars.Select(static bar => bar.inevitable)]);
        Model.propertyBars.dirty = true;
    }
}

/// <summary>One trained value with its limit, and a box for a guaranteed gain.</summary>
public class EquipTrainPropertyBarBehaviour : Component
{
    Label m_PropertyName, m_Value, m_DeltaValue;
    SlideBar m_Progress;
    TickBox m_Inevitable;

    public void Display(int index, EquipTrainPropertyBar bar)
    {
        m_PropertyName.Write(PlayerPropertyConfig.Get(bar.propertyId)?.Name);
        m_Value.Write($"{bar.propertyValue} / {bar.upperLimit}");
        if (m_Progress.IfAlive() is { } progressBar)
            progressBar.Value = bar.upperLimit == 0 ? 1 : Math.Clamp((float)bar.propertyValue / bar.upperLimit, 0, 1);
        bool isSaving = bar.operateType == EquipTrainModel.TrainOperateType.Save;
        m_DeltaValue.Write(bar.IsFull ? Language.Get("Z2006") : isSaving ? $"{bar.deltaValue:+0;-0;0}" : bar.inevitable ? $"+{bar.deltaMax}" : "",
            UIHelper.GetUIColor(isSaving && bar.deltaValue < 0 ? TextColType.Red : TextColType.Green, true));
        m_Inevitable.SetActive(bar.trainState != EquipTrainModel.TrainState.MaxLevel);
        if (m_Inevitable.IfAlive() is not { } box) return;
        box.RemoveAllListeners();
        box.IsOn = bar.inevitable;
        box.SetListener(on => EquipTrainModel.Instance.SetInevitable(index, on));
    }
}

/// <summary>One slot of the set in the list.</summary>
public class EquipTrainCandidateBehaviour : CellView
{
    Picture m_BackGround, m_EmptyItem;
    ItemCell m_ItemCell;
    Label m_Description1, m_Description2;
    PressButton m_Select;
    RedpointBehaviour m_Redpoint;
    EquipTrainCandidate? candidate;

    public void Display(EquipTrainCandidate candidate)
    {
        this.candidate = candidate;
        var position = candidate.equipPosition;
        if (m_Redpoint.IfAlive() is { } point)
            point.redpointId = EquipTrainSet.RootRedpointId + position.x * EquipTrainSet.RedpointsPerSet + position.y;
        m_Select.SetListener(() => EquipTrainModel.Instance.SelectPlace(position));
        var item = PackModel.Instance.GetItemByGuid(EquipModel.Instance.GetEquip(position));
        m_ItemCell.SetActive(item is not null);
        m_EmptyItem.SetActive(item is null);
        if (item is null) m_Description1.Write(Language.Get("L1076", UIHelper.GetEquipPlaceName(position.y)),
            UIHelper.GetUIColor(TextColType.NavyBrown, true));
        else
        {
            m_ItemCell.IfAlive()?.Init(item);
            if (m_ItemCell.IfAlive()?.button is { } button) button.Enabled = false;
            m_Description1.Write(item.config!.ItemName, UIHelper.GetUIColor(item.config.ItemColor, true));
        }
        DisplayDynamicInfo(true);
    }

    protected override void OnLateStep() => DisplayDynamicInfo(false);

    void DisplayDynamicInfo(bool force)
    {
        if (candidate is not { } shown) return;
        if (force || shown.selected.dirty) m_BackGround.SetSprite(shown.selected.Fetch() ? "Title_RightWindow" : "Title_PopupWindow");
        if (!force && !shown.trainLevel.dirty) return;
        int level = shown.trainLevel.Fetch();
        m_Description2.Write(m_ItemCell.IfAlive()?.Owner.Active == true ? Language.Get("EquipWash108", Math.Max(0, level))
            : Language.Get("EquipWash102"));
    }
}
