namespace Vexal.UI;

/// <summary>Shows a copy of the hero in a window, repeating a skill's animation.</summary>
public class UI3DHeroSkillShow : Singleton<UI3DHeroSkillShow>
{
    /// <summary>Seconds before the first animation, and between two starts.</summary>
    const float StartDelay = 0.5f, RepeatInterval = 2.6f;

    AnimationStateMachine? body;
    float next;

    public int cacheSkillId { get; set; }
    /// <summary>Position of the copy. Skill effects are played there.</summary>
    public Transform? hero { get; set; }
    public SFXController? skillEffect { get; set; }

    /// <summary>Returns whether the skill has an animation. Passive skills have none.</summary>
    public static bool CanShow(int skill) => SkillConfig.Get(skill) is { } row && GAStaticDefine.GetSkillState(row.Skillactmark) != 0;

    public void Begin(ModelView stage, int skill)
    {
        stage.Show(new UI3DShowHero().CreateModel(UI3DModelExhibition.GetHeroAppearance(PlayerDatas.Instance.baseData.Job), stage.At));
        (cacheSkillId, hero, body) = (skill, stage.Figure?.At, stage.Figure?.FindBelow<AnimationStateMachine>(true));
        next = Clocks.Real + StartDelay;
    }

    /// <summary>Called each frame while the window is open.</summary>
    public void UpdateAnimation()
    {
        if (Clocks.Real < next || body.IfAlive() is not { } machine || SkillConfig.Get(cacheSkillId) is not { } row) return;
        next = Clocks.Real + RepeatInterval;
        machine.Play(GAStaticDefine.GetSkillState(row.Skillactmark));
    }

    public void End()
    {
        SFXPlayUtility.Instance.Release(skillEffect);
        cacheSkillId = 0;
        hero = null;
        body = null;
        skillEffect = null;
    }
}
