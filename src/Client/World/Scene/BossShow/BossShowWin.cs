namespace Vexal.UI;

/// <summary>Shown during a boss entrance: names, and a button to skip it.</summary>
public partial class BossShowWin : Window
{
    /// <summary>Id of the current row in <see cref="ActorShowConfig"/>.</summary>
    public static int bossShowId;

    UIEffect bossNameEffect;
    ButtonEx skipBtn;
    Label m_BossName;
    GroupFade m_Title;
    HeadUpName m_HeadUpHero;
    HeadUpName[] m_HeadUpNpcs;

    static BossShowModel Entrance => BossShowModel.Instance;

    protected override void AddListeners() => skipBtn.SetListener(static () => Entrance.StopBossShow());

    protected override void OnPreOpen()
    {
        Entrance.OnBossNameEvent += OnBossNameEvent;
        skipBtn.Owner.Active = Entrance.satisfyStep;
        m_Title.Alpha = 0;
        AttachName(m_HeadUpHero, Entrance.showHero);
        if (Entrance.showHero is not null) DisplayHeadUpName();
        for (int i = 0; i < m_HeadUpNpcs.Length; i++)
        {
            var actor = Entrance.showNpcs.ElementAtOrDefault(i);
            AttachName(m_HeadUpNpcs[i], actor);
            if (actor is not null && NPCConfig.Get(actor.npcId) is { } npc) m_HeadUpNpcs[i].SetMonsterInfo(npc.NPCID, npc.NPCLV);
        }
    }

    static void AttachName(HeadUpName name, ShowActor? actor)
    {
        (name.camera, name.target) = (Entrance.showCamera, actor?.m_Model.IfAlive() is { } model ? (model.FindDeep("A_Name") ?? model).At : null);
        name.Owner.Active = name.target is not null;
    }

    void DisplayHeadUpName()
    {
        var hero = PlayerDatas.Instance.baseData;
        m_HeadUpHero.SetPlayerInfo(new()
        {
            name = UIHelper.ServerStringTrim(hero.PlayerName), alliance = UIHelper.ServerStringTrim(hero.FamilyName), realm = (uint)hero.realmLevel,
        });
    }

    /// <summary>Shows the boss's name in large letters with an effect.</summary>
    void OnBossNameEvent()
    {
        if (ActorShowConfig.Get(bossShowId) is not { } row || NPCConfig.Get(row.NpcID) is not { } npc) return;
        m_BossName.Text = npc.charName;
        PropertyAnimation.Fade(m_Title, 1, 0.4f);
        if (row.uieffect == 0) return;
        (bossNameEffect.effect, bossNameEffect.keep) = (row.uieffect, true);
        bossNameEffect.Play();
        bossNameEffect.SetLayer(LayerUtility.UILayer);
    }

    protected override void OnPreClose()
    {
        Entrance.OnBossNameEvent -= OnBossNameEvent;
        bossNameEffect.StopImediatly();
    }
}
