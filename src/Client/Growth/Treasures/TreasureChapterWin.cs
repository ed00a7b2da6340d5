namespace Vexal.UI;

/// <summary>Introduces the next treasure of the main story.</summary>
public class TreasureChapterWin : CelebrationWin
{
    Label m_Index, m_Name, m_Text;

    protected override void OnPreOpen()
    {
        if (TreasureChapterConfig.Get(TreasureModel.Instance.newChapter) is not { } chapter) return;
        m_Index.Write(Language.Get("Treasure_Chapter", chapter.chapterIndex));
        m_Name.Write(TreasureModel.GetName(chapter.id));
        m_Text.Write(chapter.description.Replace("<br>", "\n"));
    }

    protected override void OnActived()
    {
        base.OnActived();
        if (Owner.FindBelow<ModelView>(true) is { } stage) UI3DTreasureExhibition.Instance.ShowTreasure(TreasureModel.Instance.newChapter, stage);
    }

    protected override void OnPreClose() => UI3DTreasureExhibition.Instance.Stop();

    protected override void OnAfterClose() => TaskModel.Instance.AutomaticTripToTask(TaskModel.Instance.currentMission);
}
