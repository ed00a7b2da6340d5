namespace Vexal.UI;

/// <summary>Lets the hero fight by himself, or takes the fight back. It shines meanwhile, and what the fight brings stands beside the chat.</summary>
public partial class AutoFight : Component
{
    TreeObject m_Fights;

    static GA_Hero? Hero => PlayerDatas.Instance.hero;

    protected override void OnCreated() => Get<PressButton>()!.AddListener(Switch);

    static void Switch()
    {
        if (Hero is not { ActorInfo.serverDie: false } hero) return;
        if (hero.aiHandler.IsAuto()) hero.Behaviour.StopHandupAI(true);
        else hero.Behaviour.StartHandupAI();
    }

    protected override void OnStep()
    {
        bool fights = Hero?.aiHandler?.IsAuto() == true;
        m_Fights.Active = fights;
        if (fights == WindowCenter.Instance.IsOpen<ExperienceOpenWin>()) return;
        if (fights) WindowCenter.Instance.Open<ExperienceOpenWin>();
        else WindowCenter.Instance.Close<ExperienceOpenWin>();
    }
}
