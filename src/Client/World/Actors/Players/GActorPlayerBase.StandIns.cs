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
}
