namespace Vexal.UI;

/// <summary>Shown when the hero dies in a dungeon. He revives there after a few seconds.</summary>
public class ReliveWin : RevivalWin
{
    Label m_CountDown, m_DeadDescription, m_DeadBuff;
    ImageEx m_Ring;
    PressButton m_InplaceReborn;

    protected override void AddListeners() => m_InplaceReborn.AddListener(Model.InpacleReborn);

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        int map = PlayerDatas.Instance.baseData.MapID;
        m_InplaceReborn.SetActive(map is MapIds.SablecrestBoss or MapIds.GuildWar);
        m_DeadBuff.SetActive(map == MapIds.OldBattlefield);
        if (map == MapIds.OldBattlefield) ShowDeathBuff();
        m_DeadDescription.SetActive(Model.killerName != "" && Model.dungeonKillArray.Contains(map));
        m_DeadDescription.Text = Language.Get("AncientBattlefield_Text_1",
            UIHelper.GetNameInSentence(MapConfig.Get(map)?.Name), UIHelper.FormatPlayerText(Model.killerName));
        bool isRunning = Countdowns.Get(TimeDownMgr.CoolTimeType.DuplicatesReborn, out var countdown);
        float left = isRunning ? countdown!.duration - countdown.time : Model.duplicatesRebornTime;
        OnCountdown(RoundSeconds(left));
        Model.RefreshDuplicatesRebornCDEvent = OnCountdown;
    }

    void OnCountdown(int seconds)
    {
        m_CountDown.Text = seconds.ToString();
        m_Ring.Fill = Model.duplicatesRebornTime > 0 ? seconds / Model.duplicatesRebornTime : 0;
        if (seconds < 1) RequestRevival();
    }

    /// <summary>
    /// On the Old Battlefield each death can raise the level of a buff that weakens the hero. The warning is hidden if the tables name no such
    /// buff, and at its highest level.
    /// </summary>
    void ShowDeathBuff()
    {
        var levels = SkillConfig.GetSkills(0, 0, Model.deadBuffId) ?? [];
        var buffs = new List<int>();
        StatusMgr.Instance.GetBuffIds(PlayerDatas.Instance.PlayerId, buffs);
        var deathBuff = buffs.Select(SkillConfig.Get).FirstOrDefault(row => row?.SkillTypeID == Model.deadBuffId);
        bool canRise = levels.Count > 0 && (deathBuff is null || deathBuff.SkillLV < Model.maxDeadBuffLV);
        m_DeadBuff.SetActive(canRise);
        if (canRise) m_DeadBuff.Text = Language.Get("AncientBattlefield_Text_2", SkillConfig.Get(levels[0])?.SkillName ?? "");
    }
}
