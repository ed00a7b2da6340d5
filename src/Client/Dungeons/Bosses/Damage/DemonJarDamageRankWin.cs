namespace Vexal.UI;

/// <summary>
/// Rankings of damage and help during a fight with a shared boss, and the button that calls for help. The window replaces the quest list and
/// closes when the boss is gone.
/// </summary>
public class DemonJarDamageRankWin : HurtRankWin
{
    /// <summary>Beyond this distance from the boss the window closes, and the quest list comes back.</summary>
    const float MaxBossDistance = 26;

    BossHurtRankBehaviour m_RankBehaviour;
    PressButton? HurtRank, AssistHurtRank, ShowAssistTips;
    UIRect? AssistInfoBG;
    TextEx? AssistInfo, FuncInfo, m_Title;
    bool isAssistInfoButtonClick;

    static DungeonModel Model => DungeonModel.Instance;
    static PlayerDatas Data => PlayerDatas.Instance;
    static int Map => Data.baseData.MapID;
    protected override uint BossInstanceId => Model.BossHurtRank.npcObjID;

    protected override void AddListeners()
    {
        base.AddListeners();
        ListenWhileOpen(Model, nameof(DungeonModel.UpdateBossHurtRankEvent), ShowTitle);
        HurtRank.SetListener(ShowBossRank);
        AssistHurtRank.SetListener(ShowAssistRank);
        ShowAssistTips.SetListener(ShowAssistInfo);
    }

    protected override void OnPreOpen()
    {
        ShowBossRank();
        FuncInfo.Write(Map == MapIds.DemonJar ? Language.Get("DemonJar17") : "");
    }

    protected override void OnAfterOpen()
    {
        base.OnAfterOpen();
        ShowAssistTips.SetActive(!CrossServerUtility.IsCrossServer());
        PlayerMainDate.RaiseDemonJarRankChange();
    }

    protected override void OnAfterClose() => PlayerMainDate.RaiseDemonJarRankChange();

    void ShowForm()
    {
        m_RankBehaviour.IfAlive()?.Init(Model.GetDataMapIdByMapId(Map));
        AssistInfoBG.SetActive(false);
        ShowTitle();
    }

    void ShowTitle() => m_Title.Write(Language.Get("BossHurt_Boss", Model.BossHurtRank.BossName));

    void ShowBossRank() => Show(BossHurtRankBehaviour.ByDamage);
    void ShowAssistRank() => Show(BossHurtRankBehaviour.ByHelp);

    void Show(int list)
    {
        Model.selectHurtModel = list;
        Colour(HurtRank, list == BossHurtRankBehaviour.ByDamage);
        Colour(AssistHurtRank, list == BossHurtRankBehaviour.ByHelp);
        ShowForm();
    }

    static void Colour(PressButton? tab, bool isSelected)
    {
        if (tab.IfAlive()?.Owner.Find("Text")?.Get<TextEx>() is { } text)
            text.Colour = UIHelper.GetUIColor(isSelected ? TextColType.LightYellow : TextColType.NavyBrown, true);
        if (tab.IfAlive()?.Get<Picture>() is { } background) background.Colour = background.Colour.WithAlpha(isSelected ? 1 : 0.5f);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!IsBossHere()) { if (WindowCenter.Instance.IsOpen<DemonJarDamageRankWin>()) WindowCenter.Instance.Close<DemonJarDamageRankWin>(); }
        if (!isAssistInfoButtonClick && Input.ButtonUp()) AssistInfoBG.SetActive(false);
        isAssistInfoButtonClick = false;
    }

    /// <summary>True if the boss is near the hero and at least one player has damaged it.</summary>
    static bool IsBossHere() => Model.BossHurtRank is { bossHurtInfo.Count: > 0 } rank && GAMgr.Instance.GetBySID(rank.npcObjID) is { } boss
        && (Data.hero is not { } hero || (boss.Pos - hero.Pos).Length() <= MaxBossDistance);

    void ShowAssistInfo()
    {
        isAssistInfoButtonClick = true;
        bool isOpening = AssistInfoBG.IfAlive()?.Owner.Active == false;
        AssistInfoBG.SetActive(isOpening);
        if (!isOpening) return;
        int kind = FindPreciousModel.Instance.GetBossFuncIDByBossID(
            (GAMgr.Instance.GetBySID(Model.BossHurtRank.npcObjID) as GActorNpcFight)?.NpcConfig?.NPCID ?? 0);
        int award = (GeneralDefine.FBAssistAward.GetValueOrDefault(Map)
            ?? GeneralDefine.BossAssistAward.GetValueOrDefault(kind))?.ElementAtOrDefault(1) ?? 0;
        string coinsToday = $"{DungeonAssistModel.Instance.m_TodayAssistMoney}/{FuncConfigConfig.Get("AssistAward")?.Numerical4}";
        AssistInfo.Write(UIHelper.ReplaceNewLine(Language.Get("AssistAwardInfo", award, coinsToday)));
    }
}
