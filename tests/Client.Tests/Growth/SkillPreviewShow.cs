using Vexal.UI;

namespace Client.Tests.Growth;

sealed class SkillPreviewWinShow : WindowShow
{
    public override void Open(string window)
    {
        SkillPreviewWin.skillId = PlayerDatas.Instance.skill.GetQuickSkills().Values.OfType<PlayerSkillData>().ElementAt(1).id;
        base.Open(window);
    }

    /// <summary>Waits a second, so that the preview is running.</summary>
    public override void Ready() => Player.Sees(static () => false, 1);
}
