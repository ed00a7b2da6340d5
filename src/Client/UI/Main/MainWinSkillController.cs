namespace Vexal.UI;

/// <summary>
/// What the skill places of the main interface show: 0 for the roll, 1 to 8 as the player laid them out. Windows look at it each frame,
/// and it tells them what has changed.
/// </summary>
public class MainWinSkillController : Singleton<MainWinSkillController>
{
    public const int SKILL_COUNT_MAX = 8;
    const int Roll = GA_Hero.Roll, Places = SKILL_COUNT_MAX + 1;
    const float Milliseconds = 0.001f;
    /// <summary>An expert's form of a skill that works whatever holds its caster.</summary>
    const int Unstoppable = 4093;

    /// <summary>How a place rests: its own skill, and all together while the hero strikes. Real time, in seconds.</summary>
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
        /// <summary>What is left of it, from 1 to 0.</summary>
        public readonly float GetCountDownFillAmount() => IsExclusiveCountDown() ? Share(exclusiveOverTime, exclusiveTotal) : Share(commonOverTime, commonTotal);
        static float Share(float end, float whole) => whole > 0 ? Math.Clamp((end - Clocks.Real) / whole, 0, 1) : 0;
    }

    readonly LogicStruct<SkillCD>[] skillcd = [.. Enumerable.Range(0, Places).Select(static _ => new LogicStruct<SkillCD>())];
    readonly LogicBool[] forbid = [.. Enumerable.Range(0, Places).Select(static _ => new LogicBool())];
    /// <summary>A skill that lies on two places rests on the later one.</summary>
    readonly Dictionary<int, int> skillPlaceMap = [];
    readonly int[] placeSkillMap = new int[Places];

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

    public LogicStruct<SkillCD>? GetSkillCD(int index) => index is >= 0 and < Places ? skillcd[index] : null;
    public LogicBool? GetSkillForbid(int index) => index is >= 0 and < Places ? forbid[index] : null;
    /// <summary>0 for an empty place.</summary>
    public int GetSkill(int index) => index is >= 0 and < Places ? placeSkillMap[index] : 0;

    public void InitSkill()
    {
        skillPlaceMap.Clear();
        placeSkillMap[0] = Data.skill.GetSKillById(Roll) is null ? 0 : Roll;
        for (int place = 1; place < Places; place++) placeSkillMap[place] = Data.skill.GetQuickSkillByPos(place - 1)?.id ?? 0;
        for (int place = 0; place < Places; place++) if (placeSkillMap[place] != 0) skillPlaceMap[placeSkillMap[place]] = place;
        if (Data.hero is { } hero)
            foreach (int id in skillPlaceMap.Keys)
                if (hero.SkillMgr.Get(id) is { skillInfo.config: { } row } skill) UpdateSkillExclusiveCountDown(id, skill.cd, row.CoolDownTime * Milliseconds);
        UpdateSkillForbidStates();
    }

    public void UpdateSkillExclusiveCountDown(int skillId, float cd, float total)
    {
        if (skillPlaceMap.TryGetValue(skillId, out int place)) skillcd[place].value = skillcd[place].value.SetExclusiveCountDown(cd, total);
    }

    public void UpdateSkillCommonCountDown(float time)
    {
        for (int place = 0; place < Places; place++) if (placeSkillMap[place] != 0) skillcd[place].value = skillcd[place].value.SetCommonCountDown(time);
    }

    public void UpdateSkillForbidStates()
    {
        bool canCast = StatusMgr.Instance.CanCastSkill(Data.PlayerId);
        for (int place = 0; place < Places; place++)
            if (canCast || !SkillHelper.Instance.TryGetExpertSkillEvByMainSkillID(placeSkillMap[place], Unstoppable, out _)) forbid[place].value = !canCast;
    }
}
