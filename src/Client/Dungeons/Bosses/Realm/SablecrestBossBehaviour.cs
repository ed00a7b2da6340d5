namespace Vexal.UI;

/// <summary>A row of the sablecrest boss list: the boss and the number of players there, or what the hero lacks.</summary>
public class SablecrestBossBehaviour : FindPreciousBossBriefInfoBehaviour
{
    const int Realm = 2;

    Label m_Participant;

    static SablecrestBossModel Doors => SablecrestBossModel.Instance;

    public override int selectedBossId { get => Doors.selectBossId; set => Doors.selectBossId = value; }
    public override bool isUnLocked => Doors.IsBossUnLocked(bossId, out _);
    /// <summary>Only the first missing condition is shown, so this is false if the level is named first.</summary>
    protected override bool lacksRealm => !Doors.IsBossUnLocked(bossId, out int lacks) && lacks == Realm;

    public override void Display(object _data)
    {
        base.Display(_data);
        Draw(SablecrestBossConfig.Get(bossId)?.PortraitID ?? "");
        DisplayParticipant();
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

    void DisplayParticipant()
    {
        m_Participant.SetActive(isUnLocked && Model.IsBossAlive(bossId));
        m_Participant.Write(Language.Get("FindPrecious_8", Doors.GetParticipantCount(bossId)));
    }

    public override void OnBossInfoUpdate(int bossId)
    {
        base.OnBossInfoUpdate(bossId);
        if (bossId == this.bossId) DisplayParticipant();
    }
}
