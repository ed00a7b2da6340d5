namespace Vexal.UI;

/// <summary>
/// While the hero fights a great beast that belongs to many: who does how much, who helps whom, and a call for help. It stands where the
/// quests are else, and goes with the beast.
/// </summary>
public class DemonJarDamageRankWin : HurtRankWin
{
    /// <summary>Whoever walks away from the beast wants his quests back.</summary>
    const float Sight = 26;

    BossHurtRankBehaviour m_RankBehaviour;
    PressButton? HurtRank, AssistHurtRank, ShowAssistTips;
    Box? AssistInfoBG;
    TextEx? AssistInfo, FuncInfo;
    bool isAssistInfoButtonClick;

    static DungeonModel Model => DungeonModel.Instance;
    static PlayerDatas Data => PlayerDatas.Instance;
    static int Map => Data.baseData.MapID;
    protected override uint Beast => Model.BossHurtRank.npcObjID;

    protected override void AddListeners()
    {
        base.AddListeners();
        HurtRank.SetListener(ShowBossRank);
        AssistHurtRank.SetListener(ShowAssistRank);
        ShowAssistTips.SetListener(ShowAssistInfo);
    }

    protected override void OnPreOpen()
    {
        ShowBossRank();
        FuncInfo.Write(Map == MapIds.JarHall ? Language.Get("DemonJar17") : "");
    }

    protected override void OnAfterOpen()
    {
        base.OnAfterOpen();
        ShowAssistTips.SetActive(!CrossServerUtility.IsCrossServer());
        PlayerMainDate.ChangeDemonJarRanks();
    }

    protected override void OnAfterClose() => PlayerMainDate.ChangeDemonJarRanks();

    void ShowForm()
    {
        m_RankBehaviour.Live()?.Init(Model.GetDataMapIdByMapId(Map));
        AssistInfoBG.SetActive(false);
    }

    void ShowBossRank() => Show(BossHurtRankBehaviour.ByDamage);
    void ShowAssistRank() => Show(BossHurtRankBehaviour.ByHelp);

    void Show(int list)
    {
        Model.selectHurtModel = list;
        Colour(HurtRank, list == BossHurtRankBehaviour.ByDamage);
        Colour(AssistHurtRank, list == BossHurtRankBehaviour.ByHelp);
        ShowForm();
    }

    static void Colour(PressButton? tab, bool chosen)
    {
        if (tab.Live()?.Owner.Find("Text")?.Get<TextEx>() is { } text) text.Colour = UIHelper.GetUIColor(chosen ? TextColType.LightYellow : TextColType.NavyBrown, true);
        if (tab.Live()?.Get<Picture>() is { } ground) ground.Colour = ground.Colour.WithAlpha(chosen ? 1 : 0.5f);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!IsBossHere()) { if (WindowCenter.Instance.IsOpen<DemonJarDamageRankWin>()) WindowCenter.Instance.Close<DemonJarDamageRankWin>(); }
        if (!isAssistInfoButtonClick && Input.ButtonUp()) AssistInfoBG.SetActive(false);
        isAssistInfoButtonClick = false;
    }

    /// <summary>And somebody fights with it.</summary>
    static bool IsBossHere() => Model.BossHurtRank is { bossHurtInfo.Count: > 0 } rank && GAMgr.Instance.GetBySID(rank.npcObjID) is { } boss
        && (Data.hero is not { } hero || (boss.Pos - hero.Pos).Length() <= Sight);

    void ShowAssistInfo()
    {
        isAssistInfoButtonClick = true;
        bool opens = AssistInfoBG.Live()?.Owner.Active == false;
        AssistInfoBG.SetActive(opens);
        if (!opens) return;
        int kind = FindPreciousModel.Instance.GetBossFuncIDByBossID((GAMgr.Instance.GetBySID(Model.BossHurtRank.npcObjID) as GActorNpcFight)?.NpcConfig?.NPCID ?? 0);
        int award = (GeneralDefine.FBAssistAward.GetValueOrDefault(Map) ?? GeneralDefine.BossAssistAward.GetValueOrDefault(kind))?.ElementAtOrDefault(1) ?? 0;
        string today = $"{DungeonAssistModel.Instance.m_TodayAssistMoney}/{FuncConfigConfig.Get("AssistAward")?.Numerical4}";
        AssistInfo.Write(UIHelper.ReplaceNewLine(Language.Get("AssistAwardInfo", award, today)));
    }
}
