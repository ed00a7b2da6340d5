namespace Vexal.UI;

/// <summary>
/// State of the skill buttons in the main interface. Slot 0 is the dodge roll, slots 1 to 8 are the skills that the player has put there.
/// Windows read the state every frame and can see what has changed.
/// </summary>
public class MainWinSkillController : Singleton<MainWinSkillController>
{
    public const int SKILL_COUNT_MAX = 8;
    const int Roll = GA_Hero.Roll, SlotCount = SKILL_COUNT_MAX + 1;
    const float SecondsPerMillisecond = 0.001f;
    /// <summary>Type of skill upgrade that allows casting even while the hero is stunned or silenced.</summary>
    const int UnstoppableUpgrade = 4093;

    /// <summary>
    /// Cooldown of a slot: its own ("exclusive"), and the one that all skills share while the hero is attacking ("common"). In seconds of real
    /// time.
    /// </summary>
    public struct SkillCD
    {
        public float exclusiveTotal, exclusiveOverTime, commonTotal, commonOverTime;

        public SkillCD SetExclusiveCountDown(float cd, float total)
        {
            (exclusiveTotal, exclusiveOverTime) = (total, Clocks.Real + cd);
            return this;
        }

        public SkillCD SetCommonCountDown(float time)
        {
            (commonTotal, commonOverTime) = (time, Clocks.Real + time);
            return this;
        }

        public readonly bool IsExclusiveCountDown() => exclusiveOverTime > Clocks.Real;
        public readonly bool IsCountDown() => IsExclusiveCountDown() || commonOverTime > Clocks.Real;
        public readonly float GetCountDown() => IsExclusiveCountDown() ? exclusiveOverTime - Clocks.Real : 0;
        /// <summary>The remaining part of the cooldown, from 1 to 0.</summary>
        public readonly float GetCountDownFillAmount() =>
            IsExclusiveCountDown() ? GetRemainingShare(exclusiveOverTime, exclusiveTotal) : GetRemainingShare(commonOverTime, commonTotal);
        static float GetRemainingShare(float end, float total) => total > 0 ? Math.Clamp((end - Clocks.Real) / total, 0, 1) : 0;
    }

    readonly LogicStruct<SkillCD>[] skillcd = [.. Enumerable.Range(0, SlotCount).Select(static _ => new LogicStruct<SkillCD>())];
    readonly LogicBool[] forbid = [.. Enumerable.Range(0, SlotCount).Select(static _ => new LogicBool())];
    /// <summary>Skill → slot. If a skill is in two slots, only the later one shows its cooldown.</summary>
    readonly Dictionary<int, int> skillPlaceMap = [];
    readonly int[] placeSkillMap = new int[SlotCount];

    static PlayerDatas Data => PlayerDatas.Instance;

    public MainWinSkillController()
    {
        PlayerSkillDatas.OnRefreshSkill += InitSkill;
        PlayerSkillDatas.OnQuickSkillRefresh += InitSkill;
        Skill.RefreshCD += UpdateSkillExclusiveCountDown;
        GA_Hero.OnStateEnter += UpdateSkillCommonCountDown;
        GA_Hero.OnStateEnd += () => UpdateSkillCommonCountDown(0);
        StatusMgr.Instance.OnGainCantCastSkillStatus += _ => UpdateSkillForbidStates();
        StatusMgr.Instance.OnReleaseCantCastSkillStatus += UpdateSkillForbidStates;
    }

    public LogicStruct<SkillCD>? GetSkillCD(int index) => index is >= 0 and < SlotCount ? skillcd[index] : null;
    public LogicBool? GetSkillForbid(int index) => index is >= 0 and < SlotCount ? forbid[index] : null;
    /// <summary>Skill in a slot; 0 if it is empty.</summary>
    public int GetSkill(int index) => index is >= 0 and < SlotCount ? placeSkillMap[index] : 0;

    public void InitSkill()
    {
        skillPlaceMap.Clear();
        placeSkillMap[0] = Data.skill.GetSKillById(Roll) is null ? 0 : Roll;
        for (int slot = 1; slot < SlotCount; slot++) placeSkillMap[slot] = Data.skill.GetQuickSkillByPos(slot - 1)?.id ?? 0;
        for (int slot = 0; slot < SlotCount; slot++) if (placeSkillMap[slot] != 0) skillPlaceMap[placeSkillMap[slot]] = slot;
        if (Data.hero is { } hero)
            foreach (int id in skillPlaceMap.Keys)
                if (hero.SkillMgr.Get(id) is { skillInfo.config: { } row } skill)
                    UpdateSkillExclusiveCountDown(id, skill.cd, row.CoolDownTime * SecondsPerMillisecond);
        UpdateSkillForbidStates();
    }

    public void UpdateSkillExclusiveCountDown(int skillId, float cd, float total)
    {
        if (skillPlaceMap.TryGetValue(skillId, out int slot)) skillcd[slot].value = skillcd[slot].value.SetExclusiveCountDown(cd, total);
    }

    public void UpdateSkillCommonCountDown(float time)
    {
        for (int slot = 0; slot < SlotCount; slot++) if (placeSkillMap[slot] != 0)
            skillcd[slot].value = skillcd[slot].value.SetCommonCountDown(time);
    }

    public void UpdateSkillForbidStates()
    {
        bool canCast = StatusMgr.Instance.CanCastSkill(Data.PlayerId);
        for (int slot = 0; slot < SlotCount; slot++)
            if (canCast || !SkillHelper.Instance.TryGetExpertSkillEvByMainSkillID(placeSkillMap[slot], UnstoppableUpgrade, out _))
                forbid[slot].value = !canCast;
    }
}
