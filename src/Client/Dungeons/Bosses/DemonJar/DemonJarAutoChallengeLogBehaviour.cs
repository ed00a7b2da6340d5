namespace Vexal.UI;

/// <summary>A row of the log: time, boss level, whether double rewards were paid for, and whether the hero came first.</summary>
public class DemonJarAutoChallengeLogBehaviour : ScrollItem
{
    Label m_Content;

    public override void Display(object _data)
    {
        base.Display(_data);
        var log = (DemonJarModel.AutoChallengeLog)_data;
        string rewardText = Language.Get(log.isDouble ? "DemonJarAutoDiary2" : "DemonJarAutoDiary1");
        string rankText = Language.Get(log.rank == 1 ? "DemonJarAutoDiary3" : "DemonJarAutoDiary4", log.rank);
        int level = NPCConfig.Get(log.bossId)?.NPCLV ?? 0;
        m_Content.Write(UIHelper.ReplaceNewLine(Language.Get("DemonJarAutoDiary", level, log.time.ToString("yyyy-MM-dd HH:mm"), rewardText,
            rankText)));
    }
}
