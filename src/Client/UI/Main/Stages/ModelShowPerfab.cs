namespace Vexal.UI;

/// <summary>A treasure, mount, pet or suit on its stage, under a title of its own.</summary>
public partial class ModelShowPerfab : Component
{
    Label m_Title;
    TipModelWidget m_Model;

    [Spare] public void SetModelShow(int id, ModelShowType showType, string title, int fightValue)
    {
        m_Title.Text = title;
        m_Model.Display(id, showType, fightValue);
    }
}
