using Vexal.UI;

/// <summary>Raises the hero wherever the game shows a red point: realm, skills, equipment, mount and pets.</summary>
sealed class HeroUpgrades(Controls controls, Diary diary)
{
    const double SecondsBetween = 180, SecondsBetweenRealmFights = 900;
    /// <summary>Limits for one round. The rest waits for the next one.</summary>
    const int MaxSkills = 20, MaxStrengthenings = 40, MaxFeedings = 40;
    const int PetFood = 200;

    double nextRound, nextRealmFight;

    static RealmModel Realms => RealmModel.Instance;
    static EquipStrengthModel Strengthening => EquipStrengthModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    /// <summary>Returns false if it is not time yet.</summary>
    public bool TryRun()
    {
        if (controls.Played < nextRound) return false;
        nextRound = controls.Played + SecondsBetween;
        if (FuncOpen.Instance.IsFuncOpen(RealmModel.Function)) RaiseRealm();
        FeedMount();
        FeedPets();
        int skills = RaiseSkills(), strengthenings = StrengthenEquipment();
        if (skills + strengthenings > 0)
            diary.Write($"raised {skills} skills, strengthened equipment {strengthenings} times, power {Hero.FightPoint}");
        return true;
    }

    void RaiseRealm()
    {
        int realm = Hero.realmLevel;
        if (Realms.TryLevelUp(out int error))
        {
            Realms.SendLevelUpRealm();
            controls.Wait(2);
            diary.WriteChange("realm", $"{Hero.realmLevel}");
        }
        else if (error == RealmModel.EquipInsufficient) GetRequiredEquipment(realm);
        else if (error == RealmModel.BossNotDefeated && controls.Played >= nextRealmFight)
        {
            nextRealmFight = controls.Played + SecondsBetweenRealmFights;
            diary.Write($"fights the boss of realm {realm}");
            DungeonModel.Instance.SingleChallenge(MapIds.RealmFight, 1);
            controls.Wait(8);
        }
    }

    /// <summary>Puts on the equipment that the next realm requires. What the bag lacks is bought, if the store has it for copper.</summary>
    void GetRequiredEquipment(int realm)
    {
        Realms.SatisfyEquipCondition(realm, out var places);
        Realms.TryGetRealmEquipCondition(realm, out var condition);
        Realms.TryGetRecommandEquips(realm, Hero.Job, out int[] recommended);
        var missing = new List<int>();
        foreach (int place in places)
        {
            if (FindEquipment(condition, place) is null && recommended.Length >= place) TryBuy(recommended[place - 1]);
            if (FindEquipment(condition, place) is not { } item) { missing.Add(place); continue; }
            ItemOperateUtility.Instance.PutOnItem(item.guid);
            controls.Wait(1);
        }
        diary.WriteChange($"realm {realm} requires", $"{condition}, missing in slots {string.Join(' ', missing)}");
    }

    static ItemModel? FindEquipment(RealmLevelUpEquipCondition condition, int place) =>
        PackModel.Instance.GetSinglePack(PackType.Item)!.GetAllItems().Values.FirstOrDefault(item => item?.config is { } row
            && row.LV == condition.level && row.EquipPlace == place && (row.JobLimit == 0 || row.JobLimit == Hero.Job)
            && condition.IsMetBy(row, condition.starLevel));

    void TryBuy(int itemId)
    {
        var offer = StoreConfig.GetValues().Find(row => row.MoneyType == (int)Money.Copper
            && (row.ItemID == itemId || row.JobItem?.Contains($"{itemId}") == true));
        if (offer is null || UIHelper.GetMoneyCnt((int)Money.Copper) < (ulong)offer.MoneyNumber) return;
        ModelCenter.Instance.GetModel<StoreModel>().SendBuyShopItem(offer, 1);
        controls.Wait(1);
        if (WindowCenter.Instance.IsOpen("BuySuccessWin")) controls.Escape();
    }

    void FeedMount()
    {
        var mounts = MountModel.Instance;
        for (int i = 0; i < MaxFeedings && mounts.GetTrainCount() is > 0 and var food; i++)
        {
            var before = (mounts.HorseLV, mounts.HorseEatCount);
            mounts.MountDanUse(food, false);
            controls.Wait(0.2);
            if (before == (mounts.HorseLV, mounts.HorseEatCount)) break;
        }
        diary.WriteChange("mount", $"level {mounts.HorseLV}");
    }

    void FeedPets()
    {
        foreach (int pet in PackModel.Instance.GetSinglePack(PackType.PetPack)?.GetAllItems().Keys.ToArray() ?? [])
        {
            GameNetSystem.Instance.SendInfo(new CA704_tagCMPetClassUP { PetItemIndex = (byte)pet, UseItemCnt = PetFood });
            controls.Wait(0.2);
        }
    }

    int RaiseSkills()
    {
        var skills = ModelCenter.Instance.GetModel<TreasureSkillModel>();
        int count = 0;
        for (; count < MaxSkills && skills.GetSatisfyLevelUpMinCostSkillId() is > 0 and var skill; count++)
        {
            GameNetSystem.Instance.SendInfo(new C0304_tagCAddSkillPoint { SkillID = (ushort)skill });
            controls.Wait(0.3);
        }
        return count;
    }

    int StrengthenEquipment()
    {
        int count = 0;
        for (; count < MaxStrengthenings && FindPlaceToStrengthen() is { x: > 0 } place; count++)
        {
            Strengthening.SendEquip(EquipSet.ClientPlaceToServerPlace(place), (int)PackType.Equip);
            controls.Wait(0.2);
        }
        return count;
    }

    /// <summary>The set and slot with a red point; 0 if there is none.</summary>
    static Int2 FindPlaceToStrengthen()
    {
        var places = from set in EquipModel.Instance.GetAllEquipSets() from slot in Enumerable.Range(1, 12) select new Int2(set, slot);
        return places.FirstOrDefault(static place =>
            Strengthening.TryGetRedpoint(place.x, place.y)?.strengthRedpoint.state is not (null or RedPointState.None));
    }
}
