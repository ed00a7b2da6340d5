namespace Vexal.UI;

/// <summary>
/// State of the skill buttons in the main interface. Place 0 is the dodge roll, places 1 to 8 are the skills that the player has placed there.
/// Windows read the state every frame and can see what has changed.
/// </summary>
public class MainWinSkillController : Singleton<MainWinSkillController>
{
    public const int SKILL_COUNT_MAX = 8;
    const int Roll = GA_Hero.Roll, PlaceCount = SKILL_COUNT_MAX + 1;
    const float Milliseconds = 0.001f;
    /// <summary>Type of skill upgrade that allows casting even while the hero is stunned or silenced.</summary>
    const int UnstoppableUpgrade = 4093;

    /// <summary>
    /// Cooldown of a place: its own ("exclusive"), and the one that all skills share while the hero is attacking ("common"). In seconds of real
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
        static float GetRemainingShare(float end, float whole) => whole > 0 ? Math.Clamp((end - Clocks.Real) / whole, 0, 1) : 0;
    }

    readonly LogicStruct<SkillCD>[] skillcd = [.. Enumerable.Range(0, PlaceCount).Select(static _ => new LogicStruct<SkillCD>())];
    readonly LogicBool[] forbid = [.. Enumerable.Range(0, PlaceCount).Select(static _ => new LogicBool())];
    /// <summary>Skill → place. If a skill is in two places, only the later one shows its cooldown.</summary>
    readonly Dictionary<int, int> skillPlaceMap = [];
    readonly int[] placeSkillMap = new int[PlaceCount];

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

    public LogicStruct<SkillCD>? GetSkillCD(int index) => index is >= 0 and < PlaceCount ? skillcd[index] : null;
    public LogicBool? GetSkillForbid(int index) => index is >= 0 and < PlaceCount ? forbid[index] : null;
    /// <summary>Skill in a place; 0 if it is empty.</summary>
    public int GetSkill(int index) => index is >= 0 and < PlaceCount ? placeSkillMap[index] : 0;

    public void InitSkill()
    {
        skillPlaceMap.Clear();
        placeSkillMap[0] = Data.skill.GetSKillById(Roll) is null ? 0 : Roll;
        for (int place = 1; place < PlaceCount; place++) placeSkillMap[place] = Data.skill.GetQuickSkillByPos(place - 1)?.id ?? 0;
        for (int place = 0; place < PlaceCount; place++) if (placeSkillMap[place] != 0) skillPlaceMap[placeSkillMap[place]] = place;
        if (Data.hero is { } hero)
            foreach (int id in skillPlaceMap.Keys)
                if (hero.SkillMgr.Get(id) is { skillInfo.config: { } row } skill)
                    UpdateSkillExclusiveCountDown(id, skill.cd, row.CoolDownTime * Milliseconds);
        UpdateSkillForbidStates();
    }

    public void UpdateSkillExclusiveCountDown(int skillId, float cd, float total)
    {
        if (skillPlaceMap.TryGetValue(skillId, out int place)) skillcd[place].value = skillcd[place].value.SetExclusiveCountDown(cd, total);
    }

    public void UpdateSkillCommonCountDown(float time)
    {
        for (int place = 0; place < PlaceCount; place++) if (placeSkillMap[place] != 0)
            skillcd[place].value = skillcd[place].value.SetCommonCountDown(time);
    }

    public void UpdateSkillForbidStates()
    {
        bool canCast = StatusMgr.Instance.CanCastSkill(Data.PlayerId);
        for (int place = 0; place < PlaceCount; place++)
            if (canCast || !SkillHelper.Instance.TryGetExpertSkillEvByMainSkillID(placeSkillMap[place], UnstoppableUpgrade, out _))
                forbid[place].value = !canCast;
    }
}
