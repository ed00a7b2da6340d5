public abstract partial class GActorPlayerBase
{
    /// <summary>The next of his common blows; -1 before the first.</summary>
    [StandIn("common blows of players")] public int nextComAtkIndex { get; set; } = -1;
    [StandIn("common blows of players")] public int GetCommonSkillID(int index) => JobSetup?.ComAtkIdList is { } chain && index >= 0 && index < chain.Length ? chain[index] : -1;
    /// <summary>While he turns over in the air his name stays upright.</summary>
    [StandIn("names over heads")] public void SwitchHeadNameBindNode(bool flying) { }

    [StandIn("looks of players")] public void ShowOrHideWeapon(bool show) { }
    [StandIn("voices of players")] public void PlayFootAudio() { }
    /// <summary>A boss is his: a sign over his head.</summary>
    [StandIn("names over heads")] public void SetBossBelong(bool belong) { }
    /// <summary>A blow may break that skill off.</summary>
    [StandIn("fighters")] public bool CanSkillInterrupt(int skillID) => SkillHelper.Instance.Get(skillID).soFile is not { interrupt: false };

    // A piece has just been put on him: those who care give it their layer and their material.
    [StandIn("looks of players")] protected virtual void OnPutonClothes(uint clothesItemID, TreeObject? clothed) { }
    [StandIn("looks of players")] protected virtual void OnPutonWeapon(uint weaponItemID, TreeObject? weapon) { }
    [StandIn("looks of players")] protected virtual void OnPutonWing(uint wingItemID, TreeObject? wing) { }
    [StandIn("looks of players")] protected virtual void OnPutonSecondary(uint secondaryItemID, TreeObject? secondary) { }
    [StandIn("looks of players")] protected virtual void OnSwitchHorse(uint horseID, TreeObject? horse) { }

    [StandIn("looks of players")] public TreeObject? ClothedModel => Body;
    [StandIn("looks of players")] public uint ClothesItemID { get; protected set; }
    [StandIn("looks of players")] public uint WeaponItemID { get; protected set; }
    [StandIn("looks of players")] public uint SecondaryID { get; protected set; }
    [StandIn("looks of players")] public uint WingItemID { get; protected set; }
    [StandIn("looks of players")] public uint GuardID { get; protected set; }
    [StandIn("mounts")] public uint HorseID { get; protected set; }
    [StandIn("looks of players")] public void SwitchHand(bool onOrOff) { }
    [StandIn("looks of players")] public void RlsLingGenEffect() { }
    [StandIn("looks of players")] public void ShowWeaponEffect() { }
    [StandIn("looks of players")] public void HideWeaponEffect() { }
    [StandIn("looks of players")] public void ShowSecondaryEffect() { }
    [StandIn("looks of players")] public void HideSecondaryEffect() { }
    [StandIn("mounts")] public void ShowHorseEffect() { }
    [StandIn("mounts")] public void HideHorseEffect() { }

    [StandIn("names over heads")] public void SwitchAlliance(string? allianceName) { }
    [StandIn("names over heads")] public void SwitchBossBelong(bool belong) { }
    [StandIn("names over heads")] public void SwitchAncientKing(bool on) { }
    [StandIn("names over heads")] public void SwitchAncientEnemy(bool on) { }
    [StandIn("names over heads")] public void CheckAncientHeadUp() { }
}
