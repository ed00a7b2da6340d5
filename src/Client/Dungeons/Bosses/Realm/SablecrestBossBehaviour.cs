namespace Vexal.UI;

/// <summary>A row of the sablecrest boss list: the boss and the number of players there, or what the hero lacks.</summary>
public class SablecrestBossBehaviour : FindPreciousBossBriefInfoBehaviour
{
    const int RealmCondition = 2;

    Label m_Participant;

    static SablecrestBossModel SablecrestBosses => SablecrestBossModel.Instance;

    public override int selectedBossId { get => SablecrestBosses.selectBossId; set => SablecrestBosses.selectBossId = value; }
    public override bool isUnLocked => SablecrestBosses.IsBossUnLocked(bossId, out _);
    /// <summary>Only the first missing condition is shown, so this is false if the level is named first.</summary>
    protected override bool isRealmTooLow => !SablecrestBosses.IsBossUnLocked(bossId, out int missing) && missing == RealmCondition;
    protected override int UnlockRealm => SablecrestBossConfig.Get(bossId)?.RealmLV ?? 0;

    public override void Display(object _data)
    {
        base.Display(_data);
        ShowBoss(SablecrestBossConfig.Get(bossId)?.PortraitID ?? "");
        DisplayParticipant();
        SetSubscribed(false);
        SetSubscribed(true);
    }

    public override void Dispose()
    {
        base.Dispose();
        SetSubscribed(false);
    }

    void SetSubscribed(bool isSubscribed)
    {
        SablecrestBosses.bossLineRefresh -= DisplayParticipant;
        SablecrestBosses.selectBossRefresh -= OnSelected;
        if (!isSubscribed) return;
        SablecrestBosses.bossLineRefresh += DisplayParticipant;
        SablecrestBosses.selectBossRefresh += OnSelected;
    }

    void DisplayParticipant()
    {
        m_Participant.SetActive(isUnLocked && Model.IsBossAlive(bossId));
        m_Participant.Write(Language.Get("FindPrecious_8", SablecrestBosses.GetParticipantCount(bossId)));
    }

    public override void OnBossInfoUpdate(int bossId)
    {
        base.OnBossInfoUpdate(bossId);
        if (bossId == this.bossId) DisplayParticipant();
    }
}
