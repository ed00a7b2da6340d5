namespace Vexal.UI;

/// <summary>A door in the list: who is behind it, how many are with him, or what the hero lacks.</summary>
public class SablecrestBossBehaviour : FindPreciousBossBriefInfoBehaviour
{
    const int TooYoung = 1;

    Box? m_ContainerChallengeable, m_ContainerUnChanllgeable;
    Label? m_ChallengeCondition, m_Participant;

    static SablecrestBossModel Doors => ModelCenter.Instance.GetModel<SablecrestBossModel>();

    public int bossNpcId => bossId;
    public override int selectedBossId { get => Doors.selectBossId; set => Doors.selectBossId = value; }
    public override bool isUnLocked => Doors.IsBossUnLocked(bossId, out _);

    public override void Display(object _data)
    {
        base.Display(_data);
        var beast = NPCConfig.Get(bossId);
        DrawBossBaseInfo(SablecrestBossConfig.Get(bossId)?.PortraitID ?? "", beast?.charName ?? "", beast?.NPCLV ?? 0, beast?.Realm ?? 0);
        UpdateBossRebornCoolDown(isUnLocked);
        UpdateBossPortrait(interactorableState);
        OnSelected(bossId);
        DisplayParticipant();
        DisplayCondition();
        Follow(false);
        Follow(true);
    }

    public override void Dispose()
    {
        base.Dispose();
        Follow(false);
    }

    void Follow(bool on)
    {
        Doors.bossLineRefresh -= DisplayParticipant;
        Doors.selectBossRefresh -= OnSelected;
        if (!on) return;
        Doors.bossLineRefresh += DisplayParticipant;
        Doors.selectBossRefresh += OnSelected;
    }

    void OnSelected(int _) => UpdateBossNameLevelFont(interactorableState);

    void DisplayParticipant()
    {
        m_Participant.SetActive(isUnLocked && Model.IsBossAlive(bossId));
        m_Participant.Write(Language.Get("FindPrecious_8", Doors.GetParticipantCount(bossId)));
    }

    void DisplayCondition()
    {
        bool open = Doors.IsBossUnLocked(bossId, out int lacks);
        m_ContainerChallengeable.SetActive(open);
        m_ContainerUnChanllgeable.SetActive(!open);
        if (open || !Doors.TryGetCondition(bossId, out var asked)) return;
        m_ChallengeCondition.Write(lacks == TooYoung ? Language.Get("SablecrestBossCondition1", asked.level) : RealmConfig.Get(asked.realmLevel)?.Name ?? "");
    }

    public override void OnBossInfoUpdate(int bossId)
    {
        base.OnBossInfoUpdate(bossId);
        if (bossId == this.bossId) DisplayParticipant();
    }
}
