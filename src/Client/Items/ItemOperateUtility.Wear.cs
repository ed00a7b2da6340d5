using Vexal.UI;

// Putting equipment on and taking it off.
public partial class ItemOperateUtility
{
    const int PutOnSound = 24, PutOffSound = 25, NeedsRealm = 1;

    /// <summary>Seconds to wait for the answer before the same item can be put on again.</summary>
    const double PutOnAnswerSeconds = 2;

    /// <summary>The item that was put on last, and when the request was sent.</summary>
    (string Guid, double Time) lastPutOn;

    /// <summary>Puts on an item from the bag, after all checks.</summary>
    public void PutOnItem(string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { config: { } row } item) return;
        if (!Rules.IsJobCompatibleItem(row.ID)) Tip("GeRen_pemdu_31379");
        else if (Rules.IsDogzEquip(row.ID))
        {
            if (GetModel<DogzModel>().CheckIsPutOn(row.ID)) GetModel<DogzModel>().SendPutOnEquip([item.gridIndex]);
        }
        else if (EquipPlaceMapConfig.TryGetServerPlace(row.LV, row.EquipPlace, out int place)
            && (item.GetUseDataFirstValue(ItemUseDataKey.cancelUseLimit) == 1 || IsWearable(row.ID))) PutOnEquip(place, guid);
    }

    /// <summary>True if the hero can wear the item. Otherwise a dialog shows the required realm.</summary>
    public bool IsWearable(int itemId) => ItemConfig.Get(itemId)?.UseCondiType?.Contains(NeedsRealm) != true || CheckPutOnRealm(itemId);

    /// <summary>True if the hero's realm is high enough. Otherwise a dialog leads to the realm window.</summary>
    public bool CheckPutOnRealm(int itemId)
    {
        if (ItemConfig.Get(itemId) is not { } row || Hero.realmLevel >= row.RealmLimit) return true;
        var text = Language.Get(row.EquipPlace != 0 ? "KnapS142" : "RealmNeeds", UIHelper.GetNumberedRealm(row.RealmLimit),
            UIHelper.GetNumberedRealm(Hero.realmLevel));
        ConfirmCancel.ShowRealmPopConfirm(Language.Get("Mail101"), text, Language.Get("PopConfirmWin_Promote"),
            static () => JumpTo(JumpUIType.RealmFunc1));
        return false;
    }

    /// <summary>Puts the item into a slot of the equipment pack. Asks for confirmation if the hero would lose something.</summary>
    public void PutOnEquip(int equipPlace, string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { } item) return;
        if (!Rules.IsRealmEquip((int)item.itemId))
        {
            PutOn();
            return;
        }
        var equipped = Packs.GetItemByGuid(GetModel<EquipModel>().GetEquip(EquipSet.ServerPlaceToClientPlace(equipPlace)));
        m_RecordSwitchEquipItemId = (int)(equipped?.itemId ?? 0);
        EquipSuitShift(equipped, item, ContinueIfConfirmed(() => EquipDevelopShift(equipped, item, ContinueIfConfirmed(() =>
        {
            if (equipped is not null) EquipAttrShift(equipPlace, equipped);
            PutOn();
        }))));

        void PutOn()
        {
            PutOnNormalEquip(equipPlace, guid);
            SoundPlayer.Instance.PlayUIAudio(PutOnSound);
        }

        // If the player declines, the replaced piece is forgotten, so that no notice appears for the next one.
        Action<bool> ContinueIfConfirmed(Action next) => isYes => { if (isYes) next(); else m_RecordSwitchEquipItemId = 0; };
    }

    /// <summary>
    /// Ignores the second press of a double click. The request names only the slot of the bag, where the server has put the old piece by then.
    /// </summary>
    public void PutOnNormalEquip(int equipPlace, string guid) => Rules.RunWhenSorted(guid, item =>
    {
        if (guid == lastPutOn.Guid && Clocks.ExactReal < lastPutOn.Time + PutOnAnswerSeconds) return;
        lastPutOn = (guid, Clocks.ExactReal);
        Send(new C0703_tagCEquipItem { RoleEquipType = (byte)equipPlace, ItemIndex = (byte)item.gridIndex });
    });

    /// <summary>Takes off an item and puts it into the bag.</summary>
    public void PutOffEquip(string guid)
    {
        if (Packs.GetItemByGuid(guid) is not { } item) return;
        if (Rules.IsDogzEquip((int)item.itemId)) GetModel<DogzModel>().CheckPutOff(DogzConfig.GetEquipPlaceByGrid(item.gridIndex));
        else if (GetModel<EquipModel>().GetItemServerEquipPlace((int)item.itemId) is >= 0 and var place)
        {
            if (Packs.GetEmptyGridCount(PackType.Item) < 1) { Tip("GeRen_qorth_998371"); return; }
            SendPutOffNormalEquip(place, Packs.GetSinglePack(PackType.Item)!.GetFirstEmptyGridIndex());
            SoundPlayer.Instance.PlayUIAudio(PutOffSound);
        }
    }

    public void SendPutOffNormalEquip(int equipPlace, int itemIndex)
    {
        lastPutOn = default;
        Send(new C0704_tagCUnEquipItem { EquipIndex = (byte)equipPlace, PackIndex = (byte)itemIndex });
    }

    public void GotoStrengthen(string guid)
    {
        if (Packs.GetItemByGuid(guid) is { packType: PackType.DogzEquip } beastItem) GetModel<DogzModel>()
            .OpenDogzFuncEvent(DogzWin.EnhanceTab, beastItem.gridIndex);
        else OpenUpgradeWindow(guid, JumpUIType.StrengthFunc1, static place => GetModel<EquipStrengthModel>().jumpEquipPosition = place);
    }

    public void GotoStarUpgrade(string guid) => OpenUpgradeWindow(guid, JumpUIType.StrengthFunc2, static place =>
    {
        GetModel<EquipStarModel>().SelectLevel(place.x);
        GetModel<EquipStarModel>().SelectPlace(place);
    });

    public void GotoInlayItem(string guid) => OpenUpgradeWindow(guid, JumpUIType.StrengthFunc3, place =>
        GetModel<EquipGemModel>().jumpEquipPosition = Packs.GetItemByGuid(guid) is { } item && !Rules.IsRealmEquip((int)item.itemId)
            ? GetModel<EquipGemModel>().TryGotoUseGem((int)item.itemId) : place);

    public void GotoTrain(string guid) => OpenUpgradeWindow(guid, JumpUIType.StrengthFunc4, static place =>
    {
        GetModel<EquipTrainModel>().SelectLevel(place.x);
        GetModel<EquipTrainModel>().SelectPlace(place);
    });

    /// <summary>Opens an upgrade window with the item's slot selected.</summary>
    static void OpenUpgradeWindow(string guid, JumpUIType window, Action<Int2> selectSlot)
    {
        if (Packs.GetItemByGuid(guid)?.config is not { } row) return;
        selectSlot(new(row.LV, row.EquipPlace));
        JumpTo(window);
    }
}
