// What the player asks of his hero in a fight.
public partial class GA_Hero
{
    const MapArea.E_Type Peaceful = MapArea.E_Type.RebornSafe | MapArea.E_Type.Safe;

    /// <summary>Strikes whomever he has marked, else the nearest enemy, else the air.</summary>
    public void ComAtk() => Fight(-1);
    public void CastSkill(int skillID) { if (SkillMgr.Get(skillID) is { } skill && skill.IsValid()) Fight(skillID); }

    void Fight(int skillID)
    {
        if (MapArea.IsInMapArea(CurMapArea, Peaceful)) SysNotifyMgr.Instance.ShowTip("NoFighting");
        else if (!ActorInfo.serverDie && !s_MapSwitching) Behaviour.StartKillUntilDieAI(skillID);
    }
}
