namespace Vexal.UI;

/// <summary>Whom the hero has marked: his name, his level and how much health he has left.</summary>
public partial class TargetBriefInfo : Component
{
    GroupFade m_Shown;
    Picture m_Head;
    Label m_Name, m_Level;
    SmoothSlider m_Health;

    GActor? marked;

    protected override void OnLateStep()
    {
        var target = PlayerDatas.Instance.hero?.SelectTarget is GActorFight { ActorInfo.serverDie: false } fighter ? fighter : null;
        m_Shown.Alpha = target is null ? 0 : 1;
        if (target is null) { marked = null; return; }
        float left = target.ActorInfo.RealMaxHp > 0 ? (float)((double)target.ActorInfo.RealHp / target.ActorInfo.RealMaxHp) : 1;
        if (target != marked)
        {
            marked = target;
            (m_Name.Text, m_Level.Text) = (target.ActorInfo.PlayerName, Language.Get("Z1024", target.ActorInfo.LV));
            if ((target as GActorNpcFight)?.NpcConfig is { } npc)
            {
                m_Name.Text = npc.charName;
                if (npc.HeadPortrait != "") m_Head.SetSprite(npc.HeadPortrait);
            }
            m_Health.ResetValue(left);
        }
        m_Health.value = left;
    }
}
