/// <summary>A fake player. He can't hurt anybody and can't be attacked.</summary>
public partial class GA_FakePlayer : GActorOtherPlayer
{
    const float Speed = 3;
    const int AttacksPerFight = 3;

    int m_AtkCount;

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        (ActorInfo.moveSpeed, ActorInfo.atkSpeed, m_AtkCount) = (Speed, 1, 0);
        if (m_PlayerInfo is not { } info) return;
        CopyInfo(info);
        PutOnItems(info.itemDatas.Where(static one => one.place is 1 or 2 or 4).ToArray());
    }

    /// <summary>Plays the next attack: first a skill, then common attacks. Returns false when the fight is over.</summary>
    public bool PlaySkill()
    {
        const int warriorSkill = 12000, mageSkill = 22000, warrior = 1;
        int attackIndex = m_AtkCount++;
        if (attackIndex == AttacksPerFight)
        {
            m_AtkCount = 0;
            return false;
        }
        var skill = attackIndex == 0 && (JobSetup?.Job == warrior ? warriorSkill : mageSkill) is var first && SkillConfig.Has(first)
            ? SkillMgr.Get(first)
            : GetNextCommonSkill();
        if (skill is not { skillInfo.config: { } row }) return true;
        SkillMgr.CastSkill(ServerInstID, skill.id, false);
        PlaySkillAnimation(row.Skillactmark);
        return true;
    }

    public override bool CanAtked() => false;
    public override bool CanBeSelected() => false;
    protected override void RefreshLifeBar(ulong hp) { }
    public override void OnHorse(bool upOrDown) { }
}
